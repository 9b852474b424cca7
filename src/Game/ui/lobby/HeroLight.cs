namespace Ostrel.Game;

/// <summary>How the light falls on a hero, and what one sees when he strikes. Its object bears his name.</summary>
public class HeroLight : Component
{
    /// <summary>What surfaces get from the sun, and from above.</summary>
    public Vector4 Sun, Sky;
    public SceneObject Strike;

    /// <summary>Lets the daylight fall as that hero has it.</summary>
    /// <param name="lights">Holds one for each hero.</param>
    /// <returns>None for somebody else.</returns>
    public static HeroLight? Fall(SceneObject lights, string heroName, Daylight on)
    {
        var own = lights.Child(heroName)?.Get<HeroLight>();
        if (own != null)
        {
            (on.Sun, on.Sky) = (own.Sun, own.Sky);
        }

        return own;
    }
}
