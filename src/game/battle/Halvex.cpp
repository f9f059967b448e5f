/*
 * Turns the number of a skill into weapons on the field. creatHalvex looks among the pets first,
 * then in SKILLS, whose row names the function that casts it and the numbers it works with. Those
 * functions strike or shoot at once, or hand the work to field.later, so units and caster have to
 * outlive the delay. hovers and rainsDown read the same table for GameUnits::createBullet, so the
 * choice of cast also decides how a bullet behaves. createComboSkill and createComShoot make the
 * single blows of a chain and the arrows of a volley.
 */
#include "game/battle/Halvex.h"

#include <algorithm>
#include <numbers>
#include <string>

#include "game/battle/GameUnits.h"

namespace game {
namespace {

constexpr double FALLING = 0.91, FALL_SLOPE = 1.28;  // the angle of what rains down, and its tangent
constexpr double WIDTH_SWORD = 135;
constexpr int RAIN_MS = 150, HOVER_MS = 100, BLADE_MS = 300;

// Cast takes a Skill and Skill holds a Cast, so the name has to be known first.
struct Skill;
using Cast = void (*)(GameUnits& units, EntityBossNew& caster, const Skill& skill);

struct Skill {
    int type;
    Cast cast;
    // With canHit at 0 no shared count is set up for the skill.
    int num = 0, canHit = 0;  // weapons, and the hits that they share
    double speed = BattleGlobal::SPD_SKILL16;
    double reach = 0;  // of a sword
    int effect = 0;    // seen on who is struck
};

// Goes by side and not by direction: side 0 always casts to the right, side 1 to the left.
double ahead(const EntityBossNew& caster, double way) {
    return caster.posX + (caster.side == 0 ? way : -way);
}

double straight(const EntityBossNew& caster) {
    return caster.side == 0 ? 0 : std::numbers::pi;
}

EntityWeapon& strike(GameUnits& units, EntityBossNew& caster, const Skill& skill) {
    // Hurt and place are read from the caster when this runs, which for a delayed blow is later
    // than the cast.
    EntityWeapon& sword = units.createSword(caster, skill.type, caster.skillHurt, skill.reach);
    sword.isSkill = true;
    sword.effectType = skill.effect;
    return sword;
}

void sword(GameUnits& units, EntityBossNew& caster, const Skill& skill) {
    strike(units, caster, skill);
}

// Who shoots lets fly two volleys instead.
void swordOrVolleys(GameUnits& units, EntityBossNew& caster, const Skill& skill) {
    // The blow uses the row's reach and effect; the volleys leave both aside and take their arrows
    // from the table in createComShoot.
    caster.isDirect() ? sword(units, caster, skill) : caster.comShootBegin();
}

void combo(GameUnits&, EntityBossNew& caster, const Skill&) {
    caster.comboAttackBegin();
}

void blade(GameUnits& units, EntityBossNew& caster, const Skill& skill) {
    // skill is copied into the delayed call, units and caster are not. A general stays in fighters
    // after his fall, so the reference still holds when the blow comes.
    units.field.later(
        BLADE_MS, [&units, &caster, skill] { strike(units, caster, skill).shakeStatus = BattleGlobal::UP_AND_DOWN; });
}

// What comes one after the other is aimed at the cast.
void shootLater(GameUnits& units, const EntityBossNew& caster, int milliseconds, GameUnits::Shot shot) {
    // The shot is copied with its place, way and hurt, so the caller may change its own for the
    // next one. Side and hit rate are still taken from the caster when it flies.
    units.field.later(milliseconds, [&units, &caster, shot] { units.createBullet(caster, shot); });
}

GameUnits::Shot shotOf(const EntityBossNew& caster, const Skill& skill) {
    // isWanBullet ties the shots to the count that creatHalvex puts into wanBulletDic.
    return {.type = skill.type,
            .hurt = caster.skillHurt,
            .direction = straight(caster),
            .speed = skill.speed,
            .x = caster.posX,
            .y = caster.posY,
            .isWanBullet = true};
}

void arrows(GameUnits& units, EntityBossNew& caster, const Skill& skill) {
    GameUnits::Shot shot = shotOf(caster, skill);
    shot.x = ahead(caster, 100);
    for (int i = 0; i < skill.num; ++i) {
        // In turn 136 and 86 above his feet; the four of 806 start at 0, 150, 300 and 450 ms.
        shot.y = caster.posY - (i % 2 == 0 ? 136 : 86);
        shootLater(units, caster, i * RAIN_MS, shot);
    }
}

void fan(GameUnits& units, EntityBossNew& caster, const Skill& skill) {
    // Both arrays have five places and are read by the index of the arrow, so num may not be more
    // than 5.
    static constexpr double LEAD[] = {0, 48, 88, 48, 0};
    static constexpr int LINE_ARRAY_5[] = {2, 2, 1, 0, 0};
    GameUnits::Shot shot = shotOf(caster, skill);
    shot.y = caster.posY - 168;
    for (int i = 0; i < skill.num; ++i) {
        // From 0.1 down to −0.14 in steps of 0.06. y grows downwards, so the first arrow sinks and
        // belongs to lane 2, and the last ones rise and belong to lane 0.
        const double turn = 0.1 - i * 0.06;
        // Taken from pi, the angle is mirrored: the arrow flies left but rises or sinks as much as
        // on the other side.
        shot.direction = caster.side == 0 ? turn : std::numbers::pi - turn;
        shot.x = ahead(caster, LEAD[i]);
        shot.line = LINE_ARRAY_5[i];
        units.createBullet(caster, shot);
    }
}

// Each falls on somebody, as long as there is somebody to be seen.
void rain(GameUnits& units, EntityBossNew& caster, const Skill& skill) {
    // May give fewer than num; the shots left over fall at random places below.
    const Lanes::List targets = units.lanes.findLiveEnemy(skill.num, caster.side);
    const bool toTheRight = caster.side == 0;
    GameUnits::Shot shot = shotOf(caster, skill);
    // For side 1 the angle serves the picture only; createBullet sets the speed to the left and
    // down by itself.
    shot.direction = toTheRight ? FALLING : -FALLING;
    shot.shake = toTheRight ? BattleGlobal::LEFT_AND_DOWN_45 : BattleGlobal::RIGHT_AND_DOWN_45;
    shot.y = 0;
    for (int i = 0; i < skill.num; ++i) {
        if (i < static_cast<int>(targets.size())) {
            // Starting at y 0, it goes posY / 1.28 sideways until it is at his feet. For posY 448
            // that is 350, less 58 makes 292, so it starts 292 behind him and passes through him
            // about 74 above the ground.
            const double back = targets[i]->posY / FALL_SLOPE - 58;
            shot.x = targets[i]->posX + (toTheRight ? -back : back);
        } else {
            // In six places from 100 to 440 ahead of the caster.
            shot.x = ahead(caster, 100 + units.field.random(6) * 68);
        }
        shootLater(units, caster, i * RAIN_MS, shot);
    }
}

// They wait behind him in the air, then fly all at once.
void hover(GameUnits& units, EntityBossNew& caster, const Skill& skill) {
    GameUnits::Shot shot = shotOf(caster, skill);
    for (int i = 0; i < skill.num; ++i) {
        // Between 230 and 155 above his feet, in steps of 15.
        shot.y = caster.posY + units.field.random(6) * 15 - 230;
        const int back = units.field.random(50);
        // 100 to 149 behind him on side 0, but 50 to 99 on side 1.
        shot.x = caster.side == 0 ? caster.posX - 100 - back : caster.posX + 50 + back;
        shootLater(units, caster, i * HOVER_MS, shot);
    }
}

// clang-format off
const Skill SKILLS[] = {
    {.type = 805, .cast = combo},
    {.type = 806, .cast = arrows,         .num = 4,  .canHit = 4},
    {.type = 807, .cast = swordOrVolleys, .reach = 3 * WIDTH_SWORD, .effect = BattleGlobal::SKILL_EFFECT_7},
    {.type = 808, .cast = swordOrVolleys, .reach = 4 * WIDTH_SWORD, .effect = BattleGlobal::SKILL_EFFECT_8},
    {.type = 809, .cast = sword,          .reach = 5 * WIDTH_SWORD, .effect = BattleGlobal::SKILL_EFFECT_9},
    {.type = 810, .cast = blade,          .reach = 6 * WIDTH_SWORD},
    {.type = 811, .cast = fan,            .num = 5,  .canHit = 5, .speed = BattleGlobal::SPD_SKILL12},
    {.type = 812, .cast = rain,           .num = 6,  .canHit = 6},
    {.type = 813, .cast = hover,          .num = 7,  .canHit = 7},
    {.type = 814, .cast = rain,           .num = 8,  .canHit = 8},
    {.type = 815, .cast = rain,           .num = 9,  .canHit = 9},
    {.type = 816, .cast = hover,          .num = 10, .canHit = 10},
    {.type = 817, .cast = rain,           .num = 8,  .canHit = 5},
    {.type = 818, .cast = rain,           .num = 10, .canHit = 10},
    {.type = 819, .cast = rain,           .num = 12, .canHit = 12},
    {.type = 820, .cast = rain,           .num = 14, .canHit = 14},
};

// A row is what pets have in common: the effect, the sound and the types that use them. ADD_BLOOD
// marks those who heal instead of striking.
const PetSkill PETS[] = {
    {BattleGlobal::ADD_BLOOD,      "addHp",     {851, 856, 858, 860, 862, 865, 868, 877}},
    {BattleGlobal::SKILL_EFFECT_7, "skill806",  {853, 857, 861, 863, 867, 870, 874, 875, 880}},
    {BattleGlobal::SKILL_EFFECT_8, "icicles",   {854, 864, 869, 873, 876, 879}},
    {BattleGlobal::SKILL_EFFECT_9, "lightning", {852, 855, 859, 866, 871, 872, 878, 881}},
};
// clang-format on

const Skill* skillOf(int type) {  // null: it has no row
    const Skill* skill = std::ranges::find(SKILLS, type, &Skill::type);
    return skill == std::end(SKILLS) ? nullptr : skill;
}

// Compares the function in the row, so a skill given another cast in SKILLS changes its flight
// too. A type without a row is cast by nobody.
bool isCastBy(Cast cast, int type) {
    const Skill* skill = skillOf(type);
    return skill && skill->cast == cast;
}

// The caster is among them if he lives; the fallen are left out, so this wakes nobody. What would
// be hurt is here the amount healed.
void everyoneAddBlood(GameUnits& units, const EntityBossNew& caster) {
    for (EntitySoldier* unit : units.lanes.all())
        if (unit && unit->HP > 0 && unit->side == caster.side) units.heal(*unit, caster.skillHurt);
}

void castPet(GameUnits& units, EntityBossNew& caster, const PetSkill& pet) {
    if (pet.effect == BattleGlobal::ADD_BLOOD)
        everyoneAddBlood(units, caster);
    else
        sword(units, caster,
              {.type = caster.skillType,
               .cast = sword,
               .reach = double(units.field.setup.SCENE_WIDTH),
               .effect = pet.effect});
    units.field.sound(pet.sound);
}

}  // namespace

bool hovers(int skill) {
    return isCastBy(hover, skill);
}

bool rainsDown(int skill) {
    return isCastBy(rain, skill);
}

const PetSkill* petSkill(int type) {
    const auto found = std::ranges::find_if(
        PETS, [type](const PetSkill& one) { return std::ranges::find(one.pets, type) != one.pets.end(); });
    return found == std::end(PETS) ? nullptr : &*found;
}

std::vector<int> picturesOf(int skill) {
    // The distance from an effect's number to that of its picture: SKILL_EFFECT_7 leads back to
    // SKILL_ATTACK_7, and the effect after it to the number after that.
    constexpr int EFFECTS_AFTER = BattleGlobal::SKILL_EFFECT_7 - BattleGlobal::SKILL_ATTACK_7;
    if (skill <= BattleGlobal::SKILL_ATTACK_5) return {};
    if (skill == BattleGlobal::SKILL_ATTACK_9) return {skill, BattleGlobal::SKILL_ATTACK_8};  // it shoots those arrows
    const PetSkill* pet = petSkill(skill);
    // A pet who heals strikes nobody and needs no picture but his own.
    if (!pet || pet->effect == BattleGlobal::ADD_BLOOD) return {skill};
    return {skill, pet->effect - EFFECTS_AFTER};
}

bool isRecoverSkill(int type) {
    const PetSkill* pet = petSkill(type);
    return pet && pet->effect == BattleGlobal::ADD_BLOOD;
}

void creatHalvex(GameUnits& units, EntityBossNew& caster) {
    const int type = caster.skillType;
    const char* who = caster.side == 1 ? "敌将" : caster.isGen == BattleGlobal::TANK ? "主将" : "副将";
    units.field.log("{0}释放【{1}({2})】技能，技能伤害：{3}", who, skillName(type), type, caster.skillHurt);
    // Before SKILLS, since pets have no row there and would end at the null check without doing
    // anything.
    if (const PetSkill* pet = petSkill(type)) return castPet(units, caster, *pet);
    if (type == BattleGlobal::ATTACK0) return units.field.sound(caster.isDirect() ? "skill8001" : "skill8002");
    const Skill* skill = skillOf(type);
    if (!skill) return;
    // Before the cast, because some bullets are made at once. It starts the hits again from 0,
    // also for bullets of the same type still in the air. In 817 eight bullets share five hits.
    if (skill->canHit) units.wanBulletDic[type] = {.canHit = skill->canHit};
    skill->cast(units, caster, *skill);
    // The chain has its sounds in createComboSkill, one with each blow.
    if (type != BattleGlobal::SKILL_ATTACK_5) units.field.sound("skill" + std::to_string(type));
}

void createComboSkill(GameUnits& units, EntityBossNew& caster) {
    if (!caster.isDirect()) {
        units.field.sound("skill805_1");
        units.createBomb(caster, BattleGlobal::SKILL_ATTACK_5, caster.skillHurt, BattleGlobal::SPD_SKILL16);
        return;
    }
    units.field.sound("sword");
    EntityWeapon& sword = units.createSword(caster, BattleGlobal::ATTACK3, caster.skillHurt, caster.fightMaxDist());
    // As many targets as the sword has hits. Without any it is not aimed and may strike whoever it
    // reaches.
    sword.target = units.getComboTarget(sword.HP);
    sword.isAimed = !sword.target.empty();
}

void createComShoot(GameUnits& units, EntityBossNew& caster) {
    // Negative, so that it cannot be taken for the type of a skill.
    constexpr int LAST_OF_809 = -809;
    struct Arrow {
        int volley, picture;
        double ahead, up;
    };
    // The first number chooses the volley, the second is the type that the bullet gets. So 809
    // shoots bullets of type 808: three in a volley, but four when shootNum is 1.
    static constexpr Arrow ARROWS[] = {
        {807, 807, 0, 199},          {807, 807, 0, 139},          {808, 808, 0, 220},
        {808, 808, 40, 170},         {808, 808, 0, 110},          {809, 808, 0, 228},
        {809, 808, 40, 178},         {809, 808, 0, 130},          {LAST_OF_809, 808, 0, 248},
        {LAST_OF_809, 808, 40, 188}, {LAST_OF_809, 808, 40, 148}, {LAST_OF_809, 808, 0, 98}};
    const int type = caster.skillType, volley = type == 809 && caster.shootNum == 1 ? LAST_OF_809 : type;
    if (type != 809) units.field.sound("skill" + std::to_string(type) + "_1");
    for (const Arrow& arrow : ARROWS)
        if (arrow.volley == volley)
            units.createBullet(caster, {.type = arrow.picture,
                                        .hurt = caster.attHurt,
                                        .direction = straight(caster),
                                        .speed = BattleGlobal::SPD_SKILL16,
                                        .x = ahead(caster, arrow.ahead),
                                        .y = caster.posY - arrow.up,
                                        .effect = BattleGlobal::SKILL_EFFECT_7 + type - 807});
}

}  // namespace game
