/*
 * Lets each shipped skill loose in a small brawl, ends its effects in one of six ways and checks
 * that the units' numbers are back where they were. For each skill the test builds a fresh Brawl,
 * takes a snapshot with stats, calls fight and then end, and compares a second snapshot with the
 * first. The snapshots are lists of text lines, so whatever is left over can be reported as it
 * stands. Leftovers of all skills are gathered before the test fails, so one run names them all.
 */
using System.Reflection;

namespace Ostrel.Game.Tests;

/// <summary>
/// Whatever a skill gives to a unit or takes from it has an end, and then the unit is as it was. Every skill and piece of
/// equipment of the shipped game data is tried.
/// </summary>
public sealed class EffectEndTests
{
    private const int Second = FrameManager.kFixedFrameCount;
    /// <summary>
    /// Counted in frames. An effect that runs longer than this after the fight is reported as left
    /// over.
    /// </summary>
    private const int LongestEffect = 40 * Second;

    /// <summary>All that skills can change but the hit points and the mana that are left.</summary>
    private static readonly FieldInfo[] stats =
    [
        .. typeof(Monster).GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
            .Where(field => field.FieldType == typeof(ProtectedInt) && field.Name is not (nameof(Monster.residualHP_) or nameof(Monster.residualMP_))),
    ];

    /// <summary>These last as long as the fight, also without whom they came from.</summary>
    private static readonly Type[] forTheFight =
    [
        typeof(Analeptic), typeof(Ares), typeof(Berserker), typeof(ChangeOver), typeof(ChemicalStorm), typeof(Defense), typeof(Fanaticism), typeof(ForbiddenFruit),
        typeof(QuickRecovery), typeof(SingleSuckBlood), typeof(CaligaEquipment),
    ];

    /// <summary>
    /// The order matters: the test skips the skills in forTheFight for values below RoundsReset,
    /// because their effects may outlast a death or a revival. A new way to end must go on the
    /// right side of that value.
    /// </summary>
    public enum End
    {
        /// <summary>
        /// Nothing is done to end the effect; the frames run by Brawl.end have to be enough.
        /// </summary>
        Time,
        OwnersDeath,
        OwnersRevival,
        VictimsRevival,
        RoundsReset,
        NextFight,
    }

    [Theory]
    [InlineData(End.Time)]
    [InlineData(End.OwnersDeath)]
    [InlineData(End.OwnersRevival)]
    [InlineData(End.VictimsRevival)]
    [InlineData(End.RoundsReset)]
    [InlineData(End.NextFight)]
    public void Units_are_as_before_when_an_effect_has_ended(End end)
    {
        var data = ScriptDataManagerTests.load();
        List<string> left = [];
        var acted = 0;
        // The fields below are built on this same data, so the loop goes over a copy in case they
        // add to it.
        foreach (var skill in data.skillDic.Values.ToList())
        {
            if (end < End.RoundsReset && forTheFight.Any(kind => kind.IsInstanceOfType(skill)))
            {
                continue;
            }

            using var field = new SkillField(shipped: data);
            var units = new Brawl(field, skill);
            var before = units.stats();
            units.fight(10 * Second);
            // Counts the skills whose effect can be seen in the numbers right after the fight.
            acted += units.stats().SequenceEqual(before) ? 0 : 1;
            units.end(end);
            // A line holds a unit, a stat and its value, so a changed value makes a line that the
            // first snapshot lacks. Lines that are missing afterwards, such as those of a dead
            // owner, don't count as a difference.
            left.AddRange(units.stats().Except(before).Select(change => skill.GetType().Name + " " + skill.skillName + " leaves " + change));
        }

        // Without this the test would also pass if the fight had no effect at all, since then
        // nothing could be left over.
        Assert.True(acted > 50, acted + " skills changed anybody");
        Assert.True(left.Count == 0, string.Join('\n', left));
    }

    /// <summary>
    /// The owner of the skill with one ally against three enemies, and a king on each side. Units
    /// must be added through join, which also puts them into the snapshots.
    /// </summary>
    private sealed class Brawl
    {
        private readonly SkillField field;
        private readonly Monster owner;
        private readonly List<Monster> units = [];

        public Brawl(SkillField field, SkillComputer skill)
        {
            this.field = field;
            var battle = field.battle;
            owner = put(SkillField.West, 0, kind =>
            {
                // Equipment and set auras are given to a hero, the other skills to a plain
                // player's unit.
                kind.type = skill is EquipmentComputer or SetAura ? MonsterBasic.Type.HERO : MonsterBasic.Type.PLAYER_MONSTER;
                kind.skillNames = [skill.skillName];
            });
            if (owner is Hero hero)
            {
                hero.equipmentLevel = 1;
            }

            foreach (var (seat, steps) in new[] { (SkillField.West, 10), (SkillField.East, 20), (SkillField.East, 30), (SkillField.East, 40) })
            {
                // Far and near fighters alternate, so that skills that look at this find both:
                // steps 10, 20, 30 and 40 give 2, 1, 2 and 1.
                put(seat, steps, kind => kind.farOrNear = (byte)(steps / 10 % 2 + 1));
            }

            foreach (var side in new[] { KingPos.West, KingPos.East })
            {
                var king = battle.putKing(side);
                king.curHPRecoverLV = 2;
                join(king, 15);
            }

            // Done once everybody has joined, so that the queue is made up with the whole crowd in
            // place.
            battle.manager.skillManager.resetAuraQueue();
        }

        /// <summary>
        /// One line for each number of each unit, and one more for a unit whose timeLimitCount has
        /// fallen below zero. A dead owner's numbers are left out, as it is not expected to be as
        /// before.
        /// </summary>
        public List<string> stats() =>
        [
            .. units.Where(unit => unit.timeLimitCount < 0).Select(unit => unit.name + " a count of effects that no longer gets them ended"),
            .. from unit in units
               where unit != owner || !owner.isDead
               from stat in EffectEndTests.stats
               select $"{(unit == owner ? "its owner" : unit.kingPos + " " + unit.name)} {stat.Name} {(int)(ProtectedInt)stat.GetValue(unit).Found()}",
        ];

        public void fight(int frames)
        {
            field.battle.table.doRoundStartCompute();
            for (var frame = 0; frame < frames; frame++)
            {
                foreach (var unit in units)
                {
                    // Looked up again for each unit, as a blow earlier in the same frame may have
                    // killed somebody.
                    var enemies = units.Where(other => other.kingPos != unit.kingPos && !other.isDead).ToList();
                    // Each unit strikes every eighth frame, and its number shifts the beat so that
                    // they don't all strike at once. Number 11 strikes in frames 5, 13 and 21.
                    if (!unit.isKing && !unit.isDead && (frame + unit.monsterID) % 8 == 0)
                    {
                        unit.residualMP = unit.mp;
                        // Refilled before each blow, so nobody runs out of mana or dies of plain
                        // damage. The owner stays at a fifth, where skills for the badly hurt can
                        // work, and the others lack one point, so that there is something to heal.
                        unit.residualHP_ = unit == owner ? unit.hp / 5 : unit.hp - 1;
                        // The target moves on with each blow: against four enemies, frames 5, 13
                        // and 21 pick the first, second and third. It needs at least one living
                        // enemy, since a remainder by zero throws.
                        unit.fight(enemies[frame / 8 % enemies.Count]);
                    }
                }

                field.frames(1);
            }
        }

        public void end(End end)
        {
            var table = field.battle.table;
            switch (end)
            {
                case End.OwnersDeath:
                    // Takes exactly what the owner has left, so it dies whatever the fight did to
                    // it.
                    owner.addResidualHP(-owner.residualHP, null, 0, null);
                    break;
                case End.OwnersRevival:
                    revive(owner);
                    break;
                case End.VictimsRevival:
                    units.Where(unit => !unit.isKing && unit != owner).ToList().ForEach(revive);
                    break;
                case End.RoundsReset:
                    table.roundInfo.step_ = TestBattle.BuildStep;
                    table.roundEnd();
                    break;
                case End.NextFight:
                    table.roundInfo.step_ = TestBattle.BuildStep;
                    // Unlike the round's reset, this doesn't call roundEnd; making up the queue
                    // anew must be enough to end the effects.
                    field.battle.manager.skillManager.resetAuraQueue();
                    break;
            }

            // Nobody is in its reach any more but itself. What was thrown still lands, and nothing new begins.
            SkillField.stand(owner, -4000);
            field.frames(3 * Second);
            // Unless the chosen end has already set the build step, the three seconds before this
            // still belong to the fight. From here on effects only run out.
            table.roundInfo.step_ = TestBattle.BuildStep;
            field.frames(LongestEffect);
            // The owner is still within its own reach, so an aura on itself would not end with
            // time. It is taken off by hand before the numbers are compared.
            foreach (var skill in owner.skillComputers.Found())
            {
                skill.removeAura(owner);
            }
        }

        /// <summary>As the skill does it that raises its carrier.</summary>
        private static void revive(Monster unit)
        {
            // Calls the skill's own death handling directly, so the unit need not have died
            // before. The revival time of one millisecond lets it return almost at once.
            new Immortal { skillName = "revival", skillID = 9999, revivalMS = 1 }.deadCompute(unit);
        }

        private Monster put(byte seat, int steps, Action<MonsterBasic> tune)
        {
            // The name is made of seat and steps, as in test1_10, so two units of one seat need
            // different steps to get kinds of their own.
            var kind = field.battle.kind($"test{seat}_{steps}");
            kind.hp = 1_000_000;
            kind.mp = 1000;
            kind.moveSpeed = 300;
            kind.delayFrame = 5;
            // Runs after the defaults, which it may override, and before the unit is made from the
            // kind.
            tune(kind);
            var unit = field.battle.put(kind, seat);
            join(unit, steps);
            return unit;
        }

        private void join(Monster unit, int steps)
        {
            SkillField.stand(unit, steps);
            // Kings come from putKing and the others from put, but both have to pass here to be
            // known to the path search.
            AstarPathBehaviour.searchCompute_.addMonster(new AstarMonsterInGrid(null, unit), "test");
            units.Add(unit);
        }
    }
}
