namespace Ostrel.Game;

/// <summary>Lets a tag shine now and then. Each has its own rhythm, so that neighbours don't shine together.</summary>
public class EffectRaceCardTag : Component
{
    private const float Shortest = 2, Longest = 5;

    public SceneObject anim;

    private float secondPerOnce, randomValue;

    protected override void OnCreated() => secondPerOnce = randomValue = float.Lerp(Shortest, Longest, Random.Shared.NextSingle());

    protected override void OnUpdate()
    {
        secondPerOnce -= Frame.Delta;
        if (secondPerOnce <= 0)
        {
            secondPerOnce = randomValue;
            anim.Active = true;
            Tween.RestartAll(anim);
        }
    }
}
