/*
 * Leaves all the work to AtlasView, given the atlas "MonsterIcon".
 */
namespace Ostrel.Stage;

public sealed class Icons : Exhibit
{
    public override string About => "the icon of every kind of unit";

    public override void Show() => AtlasView.Show("MonsterIcon");
}
