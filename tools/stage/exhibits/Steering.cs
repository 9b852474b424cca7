/*
 * Sends three figures past a wall to a goal and lets a fourth hop on the spot. MoveFH does the
 * steering, while Legs plays both the agent and the obstacle it expects and moves the figure in a
 * straight line. Legs hands itself over in OnStarted, then moves in OnUpdate before it lets MoveFH
 * check for arrival and blocking.
 */
using Ostrel.Game;

namespace Ostrel.Stage;

/// <summary>There is no mesh to find ways on; whoever walks straight ahead and gets stuck shows the side steps best.</summary>
public sealed class Steering : Exhibit
{
    public override string About => "figures walk to a place, step aside where a wall stops them, and strike when they are there; one hops over its shadow";
    public override float BestMoment => 5;

    public override void Show()
    {
        Studio.Build(new Vector3(0, 17, -15), 48, 45);
        var goal = Studio.Box(new Vector3(0, 0.1f, 6), new Vector3(2, 0.2f, 2), new Vector4(0.9f, 0.75f, 0.3f, 1)).Object;
        Studio.Box(new Vector3(0, 0.75f, 1), new Vector3(3, 1.5f, 0.6f), new Vector4(0.55f, 0.45f, 0.38f, 1));
        // Figures start at x = -3.2, 0 and 3.2 and aim at -1.5, 0 and 1.5 beside the goal's
        // centre, so they don't share one target.
        for (var i = -1; i <= 1; i++)
        {
            var figure = Volley.Stand("1_laobing", new Vector3(i * 3.2f, 0, -5), 0);
            figure.Get<ModelAnimation>()!.Play("walk");
            var steering = figure.Add<MoveFH>();
            (steering.m_target, steering.m_targetPos, steering.m_targetStop) = (goal, goal.Position + new Vector3(i * 1.5f, 0, 0), 0.6f);
            // Steering has to be set before OnStarted runs, which uses it at once.
            figure.Add<Legs>().Steering = steering;
        }

        var hopper = Volley.Stand("1_kulouzhanshi", new Vector3(7, 0, 0), 200);
        hopper.Add<Hops>();
        var shadow = GroundRing.create("Shadow", hopper, 0.9f, 0.9f, new Vector4(0.1f, 0.1f, 0.1f, 0.5f), 0);
        shadow.Add<ShadowController>().m_Y = 0.05f;
    }

    private sealed class Hops : Component
    {
        /// <summary>
        /// The absolute sine gives hops up to 2 high, about one a second, that never go below the
        /// ground.
        /// </summary>
        protected override void OnUpdate() => Object.Position = Object.Position with { Y = MathF.Abs(MathF.Sin(Frame.Time * 3)) * 2 };
    }

    private sealed class Legs : Component, INavigationAgent, INavigationObstacle
    {
        internal MoveFH Steering = null!;

        /// <summary>
        /// Both interfaces ask for an Active, and they must differ: the figure begins as a moving
        /// agent and not as an obstacle. Explicit implementations keep the two values apart.
        /// </summary>
        bool INavigationAgent.Active { get; set; } = true;
        bool INavigationObstacle.Active { get; set; }
        public float Radius { get; set; } = 0.9f;
        public float Height { get; set; } = 2;
        public float Speed => 2.6f;
        public Vector3 Destination { get; set; }
        public float StoppingDistance { get; set; }
        public float RemainingDistance => Vector3.Distance(Destination, Object.Position);

        /// <summary>
        /// There is no path to reset, so it only turns the figure towards its destination. At the
        /// destination the direction would be zero, so the rotation stays.
        /// </summary>
        public void ResetPath() => Object.Rotation = Destination == Object.Position ? Object.Rotation : Space.LookAlong(Destination - Object.Position);

        protected override void OnStarted()
        {
            (Steering.m_agent, Steering.m_obstacle) = (this, this);
            Steering.Steer();
        }

        protected override void OnUpdate()
        {
            if (((INavigationAgent)this).Active)
            {
                var next = Object.Position + Vector3.Normalize(Destination - Object.Position) * Math.Min(Speed * Frame.Delta, RemainingDistance);
                // Stands in for a collision with the wall: half its size, 1.5 by 0.3, plus 0.4 for
                // the figure gives 1.9 and 0.7 around z = 1. A step that ends inside is dropped
                // whole, so the figure stops. These numbers must follow the wall in Show.
                Object.Position = Math.Abs(next.X) < 1.9f && Math.Abs(next.Z - 1) < 0.7f ? Object.Position : next;
            }

            // Both checks run even while the agent is inactive and the figure stands still.
            Steering.CheckReach();
            Steering.AvoidBlock();
        }
    }
}
