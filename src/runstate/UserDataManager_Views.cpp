#include "gamedata/GameDataManager.h"
#include "runstate/UserDataManager.h"
#include "runstate/UserData_Projectile.h"
#include "runstate/UserData_Skill.h"
#include "runstate/UserData_UnitSkill.h"

// Made at the first request, if the table has the row.
template <class View, class Row>
static std::shared_ptr<View> Get(OrderedMap<std::string, std::shared_ptr<View>>& views, std::string_view id,
                                 TableRow<Row> (GameDataManager::*find)(std::string_view, bool) const, bool errorlog)
{
    if (const auto* known = views.Get(id))
        return *known;
    if (!(GameDataManager::Instance().*find)(id, errorlog))
        return nullptr;
    return views[std::string(id)] = std::make_shared<View>(id);
}

std::shared_ptr<UserData_Skill> UserDataManager::GetSkillData(std::string_view id, bool errorlog)
{
    return Get(skillDict, id, &GameDataManager::GetSkillData, errorlog);
}

std::shared_ptr<UserData_UnitSkill> UserDataManager::GetUnitSkillData(std::string_view id, bool errorlog)
{
    return Get(unitSkillDict, id, &GameDataManager::GetUnitSkillData, errorlog);
}

std::shared_ptr<UserData_Projectile> UserDataManager::GetProjectileData(std::string_view id, bool errorlog)
{
    return Get(projectileDict, id, &GameDataManager::GetProjectileData, errorlog);
}
