namespace Ostrel.Game;

/// <summary>The stage among the heroes' equipment, on which one hero stands at a time.</summary>
public class HeroWearRoot_Controller : Component
{
    public SceneObject HeroRootTrans;

    /// <summary>Each hero's own one.</summary>
    public SceneObject HeroLights;
    public Daylight daylight;

    private SceneObject? hero;

    /// <summary>All heroes in the order in which one leafs through them: the player's own first, and before them whoever could put on something.</summary>
    public static List<MonsterBasic> heroNameList()
    {
        static bool owned(MonsterBasic hero) => PlayerManager.Instance.getHeroEquipment(hero.name) != null;
        var waits = UI_TolvManager._instance.HeroNameCurCanWear;
        return [.. UIAction.Instance.getHeros().OrderByDescending(owned).ThenByDescending(hero => owned(hero) && hero.name == waits)];
    }

    public void SpwanHero(MonsterBasic hero)
    {
        this.hero?.ReleaseNow();
        HeroRootTrans.LocalRotation = Quaternion.Identity;
        this.hero = HeroLobbyController.makeHero(hero.name, HeroRootTrans);
        this.hero?.Add<HeroAnimationManager>().Init(HeroAnimationManager.EM_HeroAnim_Type.HeroWear);
        HeroLight.Fall(HeroLights, hero.name, daylight);
    }

    /// <summary>Between two frames, in pixels.</summary>
    public void OnHeroDrag(Vector2 beginPos, Vector2 endPos) => HeroLobbyController.turn(HeroRootTrans, beginPos, endPos);
}
