/*
 * Plays the effects of a skill, looked up by name, between one caster and its opponents. The table
 * is filled when the component is created, and the caster is set through initComponent; until both
 * have happened a cast does nothing. Each cast spawns the parts that the skill has, hands them to
 * the unit they belong to and only then starts them.
 */
namespace Ostrel.Game;

/// <summary>Shows skills by their names from a table on its own template, where a <see cref="SkillTrigger"/> shows the one that it is made for.</summary>
public sealed class SkillCaster : Component
{
    public SkillData[] skills_ = [];

    private readonly Dictionary<string, SkillData> skill_datas_ = [];
    private Agent agent_;
    private SoundProvider? caster_sound_provider_;

    public void initComponent(Agent agent)
    {
        // A caster that is not alive is ignored, so one that was set before stays.
        if (agent.Alive())
        {
            agent_ = agent;
        }
    }

    [NoCaller("for effects that begin at the caster")]
    public SceneObject getTransform() => Object;

    /// <returns>None for an unknown skill, or without a caster.</returns>
    public SkillData? getSkillData(string skillName) => agent_.Alive() ? skill_datas_.GetValueOrDefault(skillName) : null;

    /// <summary>
    /// A single opponent gets no leaping trail, whereas a list does, even a list of one.
    /// </summary>
    public void cast(string skillName, Agent opponentAgent) => cast(skillName, [opponentAgent], leaps: false);

    public void cast(string skillName, IReadOnlyList<Agent> opponentAgents) => cast(skillName, opponentAgents, leaps: true);

    protected override void OnCreated()
    {
        foreach (var skill in skills_)
        {
            if (skill != null)
            {
                skill.initData();
                // Of two entries with the same name the later one wins.
                skill_datas_[skill.Name] = skill;
            }
        }

        caster_sound_provider_ = Get<SoundProvider>();
    }

    private void cast(string skillName, IReadOnlyList<Agent> opponents, bool leaps)
    {
        if (getSkillData(skillName) is not { } skill)
        {
            return;
        }

        var caster = agent_.transform;
        begin<SkillController>(skill, skill.CasterPerfab, agent_, caster)?.initComponent(skillName);
        // With nobody alive the caster's own effect and the sound still play, but no trail, leap
        // or line is spawned.
        var living = opponents.Where(static opponent => opponent.Alive()).ToArray();
        foreach (var opponent in living)
        {
            if (begin<TrailSkillController>(skill, skill.TrailPrefab, agent_, EffectBatcher.Root) is { } trail)
            {
                // The target goes in before initComponent, which starts an effect without delay at
                // once.
                trail.TargetPosition = opponent.transform.Position;
                trail.initComponent(skillName);
            }

            begin<SkillController>(skill, skill.OpponentPrefab, opponent, opponent.transform)?.initComponent(skillName);
        }

        // The spawn comes last in the condition, so that no effect leaves the pool without a
        // target to go to.
        if (living.Length > 0 && leaps && begin<CatapultTrailSkillController>(skill, skill.CatapultTrailPrefab, agent_, EffectBatcher.Root) is { } leap)
        {
            Array.ForEach(living, opponent => leap.addTraget(opponent.transform.Position));
            leap.initComponent(skillName);
        }

        if (living.Length > 0 && begin<AddLineNSkillController>(skill, skill.AddLineNPrefab, agent_, EffectBatcher.Root) is { } line)
        {
            Array.ForEach(living, opponent => line.addTarget(opponent.transform.Position));
            line.initComponent(skillName);
        }

        if (caster_sound_provider_ != null)
        {
            EffectSight.sound(caster_sound_provider_.NormalID, caster.Position, 0);
        }
    }

    /// <summary>Places an effect at a unit, which ends it when it goes.</summary>
    private static T? begin<T>(SkillData skill, SceneObject? template, Agent unit, SceneObject? parent) where T : SkillController
    {
        var effect = template?.Spawn(parent, unit.transform.Position, unit.transform.Rotation, true);
        var controller = effect?.Get<T>();
        // A missing template ends here too, with nothing to recycle; a spawned object that lacks
        // the wanted controller goes straight back, and callers skip that part.
        if (controller == null)
        {
            effect?.Recycle();
            return null;
        }

        unit.appendSkillWithName(skill.Name, controller);
        return controller;
    }
}
