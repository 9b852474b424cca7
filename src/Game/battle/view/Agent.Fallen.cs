namespace Ostrel.Game;

// What the dead still do: they burst, curse and leave somebody behind. Their own queues are closed, so the battle's tells of it.
public abstract partial class Agent
{
    private static readonly MsgTable<BattleManager, MsgID> fallen = new MsgTable<BattleManager, MsgID>()
        .on<Monster, Monster>(MsgID.AttackAnimation, (_, attacker, target) => viewOf(attacker)?.playAttackAnimation(target))
        .on<Monster, Monster>(MsgID.AttackEffect, (_, attacker, target) => viewOf(attacker)?.playAttackEffect(target))
        .on<Monster>(MsgID.StopAnimation, (_, monster) => viewOf(monster)?.stopAnimation())
        .on<Monster, Monster, string, Monster.SkillType>(MsgID.SkillInit, (_, owner, target, skill, type) => viewOf(owner)?.showSkill(target, skill, type))
        .on<Monster, Monster[], string, Monster.SkillType>(MsgID.SkillInits, (_, owner, targets, skill, type) => viewOf(owner)?.showSkill(targets, skill, type))
        .on<Monster, string, Vector3>(MsgID.BodyguardEffect, (_, owner, skill, place) => viewOf(owner)?.doEmitBodyguardEffect(skill, place))
        .on<Monster, Monster, string>(MsgID.SkillRemove, (_, _, target, skill) => removeSkill(target, skill))
        .on<Monster, Monster[], string>(MsgID.SkillRemoves, (_, _, targets, skill) => removeSkill(targets, skill));

    /// <summary>Once a frame, by whoever shows the battle.</summary>
    public static void showFallen(BattleManager battle) => battle.readMsgs(MsgDir.Logic2UI, fallen, battle);
}
