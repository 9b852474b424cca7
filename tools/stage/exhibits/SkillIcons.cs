/*
 * Leaves the showing to AtlasView, which gets the atlas name.
 */
namespace Ostrel.Stage;

public sealed class SkillIcons : Exhibit
{
    public override string About => "the icon of every skill";

    public override void Show() => AtlasView.Show("Icon_Skill");
}
