/*
 * Switches the two sides' effect objects on and off through static calls, which go to the instance
 * created last. Both are off from its creation until one of the open methods is called.
 */
using KingPos = Ostrel.KingBattle.KingPos;

namespace Ostrel.Game;

/// <summary>What is in the air over each side; one sees it where one may see the ground.</summary>
public sealed class EnvironmentManager : Component
{
    private static EnvironmentManager? kInstance_;

    public SceneObject east_effect_, west_effect_;

    /// <summary>
    /// The static field can outlast its object; a dead one counts as none, and the calls then do
    /// nothing.
    /// </summary>
    private static EnvironmentManager? live => kInstance_.Alive() ? kInstance_ : null;

    public static void openAll() => live?.show(east: true, west: true);

    public static void openEffect(KingPos eastOrwest) => live?.show(east: eastOrwest == KingPos.East, west: eastOrwest != KingPos.East);

    /// <summary>
    /// Leaves the other side as it is, whereas openEffect hides it.
    /// </summary>
    public static void closeEffect(KingPos eastOrwest) => (eastOrwest == KingPos.East ? live?.east_effect_ : live?.west_effect_)?.Active = false;

    protected override void OnCreated()
    {
        kInstance_ = this;
        show(east: false, west: false);
    }

    private void show(bool east, bool west)
    {
        east_effect_.Active = east;
        west_effect_.Active = west;
    }
}
