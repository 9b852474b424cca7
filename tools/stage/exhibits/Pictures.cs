/*
 * Leaves all the work to AtlasView, given the name of the common atlas.
 */
namespace Ostrel.Stage;

public sealed class Pictures : Exhibit
{
    public override string About => "the pictures that all windows share, with their names";

    public override void Show() => AtlasView.Show(Atlas.CommonName);
}
