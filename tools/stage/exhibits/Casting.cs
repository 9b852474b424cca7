/*
 * Prepares a battle and leaves the rest to the Turns component. When that starts, it picks a
 * fighter to cast and its four nearest neighbours as targets, and hangs the effects of worn sets
 * on the first five units. Its routine then casts without end, one thing each 1.5 seconds, going
 * round between a lightning blow and three skills.
 */
using Ostrel.Game;

namespace Ostrel.Stage;

/// <summary>A fight that stands still, so that one sees what is cast in it.</summary>
public sealed class Casting : Exhibit
{
    public override string About => "in a fight: the auras of full sets, a blow by lightning, and what a unit casts from a table of its own";
    public override float BestMoment => 1.75f;

    public override void Show()
    {
        Ground.Prepare("battle 1v1 3 fight");
        FoWManager.hideAll(false);
        new SceneObject("Turns").Add<Turns>();
    }

    private sealed class Turns : Component
    {
        private const float Pause = 1.5f;

        /// <summary>Of equipment.</summary>
        private const int Sets = 5;

        private static readonly string[] skills = ["Nova", "Storm", "Sermon"];

        private SkillCaster caster = null!;
        private Agent[] others = [];
        private int turn;

        protected override void OnStarted()
        {
            // The battle must have at least five living units, since the loop below reads units[0]
            // to units[4], and a Fighter among them, or First throws.
            var units = Agent.shown.Where(static view => view.getMonsterData() is { isDead: false }).ToArray();
            var fighter = units.First(static view => view is Fighter);
            // Sorted by distance, so others[0], the one the lightning strikes, is the unit nearest
            // to the fighter.
            others = [.. units.Where(view => view != fighter).OrderBy(view => Vector3.Distance(view.Object.Position, fighter.Object.Position)).Take(4)];
            caster = Templates.Load("effects/caster").Copy(parent: fighter.Object).Get<SkillCaster>()!;
            caster.initComponent(fighter);
            CameraHelper.mainCameraLookAt(fighter.Object.Position);
            CameraHelper.MainCamera!.FieldOfView = 22;
            for (var i = 0; i < Sets; i++)
            {
                // Counts from 1 in the names, so units[0] gets worn_1 and units[4] gets worn_5.
                Templates.Load($"effects/cast/worn_{i + 1}").Copy(parent: units[i].Object);
            }

            StartRoutine(Cast());
        }

        private IEnumerator Cast()
        {
            while (true)
            {
                // Four turns make a round: turn 0 is the lightning, and turns 1 to 3 take
                // skills[0] to skills[2], hence the -1 below. Another skill in the table needs a
                // larger divisor here and there.
                if (turn % 4 == 0)
                {
                    // Takes the first attack spell with "thunder" in its name, and starts it 1.2
                    // above the caster.
                    var blow = Templates.Load(Spells.Named("attack").First(static name => name.Contains("thunder"))).Copy(position: caster.Object.Position + new Vector3(0, 1.2f, 0));
                    blow.Get<ThunderController>()!.initWithDelay(0, others[0].getMonsterData());
                }
                else
                {
                    caster.cast(skills[turn % 4 - 1], others);
                }

                turn++;
                yield return Wait.Seconds(Pause);
            }
        }
    }
}
