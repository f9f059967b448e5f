#pragma once

#include <cstddef>
#include <map>
#include <memory>
#include <new>
#include <string_view>
#include <utility>
#include <vector>

namespace game {

// Weapons, soldiers, numbers and the like come and go in every frame of a battle. Their places are kept by kind for
// those who come next, and forgotten with the battle.
//
//     const auto arrow = particles->make<EntityWeapon>(BattleGlobal::ENTITYNAME_BOMB);
// Its place comes back by itself.
class NewParticleCache : public std::enable_shared_from_this<NewParticleCache> {
public:
    static constexpr std::size_t BATCH_NUM = 7;    // places made beyond the one that is wanted, and dropped at once …
    static constexpr std::size_t RELEASE_NUM = 9;  // … when more than these wait

    template <class T, class... Arguments>
    std::shared_ptr<T> make(std::string_view name, Arguments&&... arguments) {
        return std::allocate_shared<T>(Place<T>(shared_from_this(), name), std::forward<Arguments>(arguments)...);
    }

    void* particleNew(std::string_view name, std::size_t size);  // null: there is no such kind
    void particleRelease(std::string_view name, std::size_t size, void* place);

private:
    template <class T>
    struct Place {
        using value_type = T;

        Place(std::shared_ptr<NewParticleCache> of, std::string_view kind) : cache(std::move(of)), name(kind) {}
        template <class Other>
        explicit(false) Place(const Place<Other>& other) : Place(other.cache, other.name) {}

        T* allocate(std::size_t) {
            if (void* place = cache->particleNew(name, sizeof(T))) return static_cast<T*>(place);
            throw std::bad_alloc();
        }
        void deallocate(T* place, std::size_t) { cache->particleRelease(name, sizeof(T), place); }
        bool operator==(const Place&) const = default;

        std::shared_ptr<NewParticleCache> cache;
        std::string_view name;
    };

    using Spares = std::vector<std::unique_ptr<std::byte[]>>;
    std::map<std::pair<std::string_view, std::size_t>, Spares> _dictionary;
};

}  // namespace game
