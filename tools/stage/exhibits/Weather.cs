/*
 * Sets up a snow emitter around a standing figure, and a component that drops burning stones
 * beside it in time. The emitter is only given its template and numbers here, while Stones runs a
 * routine of its own.
 */
using Ostrel.Game;

namespace Ostrel.Stage;

public sealed class Weather : Exhibit
{
    public override string About => "lumps of snow fall around a place, wave after wave, and burning stones on it";
    public override float BestMoment => 4;

    public override void Show()
    {
        Studio.Build(new Vector3(0, 12, -26), 20, 45);
        var emitter = new SceneObject("Weather").Add<BlizzardEmitter>();
        emitter.blizzard_shootTrail = Templates.Load("effects/flake");
        (emitter.m_startTime, emitter.m_time, emitter.m_num) = (0, 0.5f, 8);
        Volley.Stand("1_laobing", Vector3.Zero, 180);
        new SceneObject("Stones").Add<Stones>();
    }

    private sealed class Stones : Component
    {
        private const float Pause = 1.2f;

        protected override void OnStarted() => StartRoutine(Fall());

        private static IEnumerator Fall()
        {
            // Runs without end; the wait inside hands control back, and without it the first step
            // would never return.
            while (true)
            {
                Templates.Load("effects/meteor").Copy().Get<DownTrailController>()!.initWithDelay(0);
                yield return Wait.Seconds(Pause);
            }
        }
    }
}
