namespace Ostrel.Game;

/// <summary>What moves around a thing, each in its own way: a template of "assets/ui/goods". It comes some frames later, so that lists needn't wait for it.</summary>
public class GoodsEffect : Component
{
    private string? template;

    /// <summary>The one that all goods have under their names.</summary>
    public void ShowGoods(string name) => Show(name + "_x");

    /// <param name="template">Its name; none for nothing.</param>
    public void Show(string? template)
    {
        if (this.template == template)
        {
            return;
        }

        this.template = template;
        foreach (var former in Object.Children.ToArray())
        {
            former.ReleaseNow();
        }

        if (template != null)
        {
            UI_PrefabMgr.getPrefabWithNameAsync(template, effect =>
            {
                // The card can have gone meanwhile, or show another thing.
                if (this.Alive() && this.template == template)
                {
                    effect.Copy(parent: Object);
                }
            });
        }
    }
}
