"""How a client finds the server of this machine, whatever data/settings.json tells players."""

PORTS = 8080, 9443, 9843  # for pages, for the game and for its chat
SERVERS = [{"id": "s1", "ip": "127.0.0.1", "name": "雁岭群雄", "state": "0"}]


def addresses(http, game, chat):
    """For a file that GAME_SETTINGS names."""
    home = f"http://127.0.0.1:{http}"
    services = "logService", "accountService", "assetServer", "developmentAccountService"
    return dict.fromkeys(services, home) | {
        "serverList": f"{home}/serverlist", "versionConfig": f"{home}/version", "packs": f"{home}/packs/", "packKey": "",
        "servers": SERVERS, "httpPort": http, "gamePort": game, "chatPort": chat}
