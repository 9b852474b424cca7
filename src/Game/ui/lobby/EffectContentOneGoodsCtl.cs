namespace Ostrel.Game;

/// <summary>Shows one thing that the player got.</summary>
public class EffectContentOneGoodsCtl : UI_Window
{
    public Image icon;

    /// <summary>A hero comes in person.</summary>
    public LiveFighter figure;
    public Label labelTitle, labelName, labelCount;

    /// <summary>Pictures are found by their names alone.</summary>
    public string? altasName, iconName, NameString, strTitle;

    /// <summary>0 for what one has or hasn't.</summary>
    public int Count;

    public void ShowUIAndEffect()
    {
        icon.Picture = iconName;
        var isHero = UIAction.Instance.getHeros().Exists(hero => hero.name == iconName);
        (icon.Object.Active, figure.Object.Parent!.Active) = (!isHero, isHero);
        if (isHero)
        {
            figure.Show(iconName!);
        }

        (labelTitle.Text, labelName.Text) = (strTitle, NameString);
        labelTitle.Object.Active = !string.IsNullOrEmpty(strTitle);
        labelCount.Text = Count > 0 ? "x" + UIManager.amount(Count) : "";
    }
}
