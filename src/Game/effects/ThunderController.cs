/*
 * After the base's setup it draws each addline in its object's tree from there to the target, or
 * none without a target; the list is looked up once.
 */
namespace Ostrel.Game;

/// <summary>A blow that lightning carries to its target.</summary>
public sealed class ThunderController : ShootController
{
    private List<addline>? add_lines_;

    protected override void _initComponent()
    {
        base._initComponent();
        if (target_ is not { } target)
        {
            return;
        }

        add_lines_ ??= Object.GetAllInTree<addline>();
        foreach (var line in add_lines_)
        {
            line.initComponent(Object.Position, target.transformPosition);
        }
    }
}
