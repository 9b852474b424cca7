/*
 * A row that keeps the area and callback given to Show and hands that area back on a click,
 * leaving the meaning of a choice to the caller.
 */
namespace Ostrel.Game;

/// <summary>An area, and how many teams race there.</summary>
public class UI_ItemRaceArea : Component
{
    public Label _title, _num;

    private RaceAreaPack area;
    private Action<RaceAreaPack> choose = static _ => { };

    public void Show(RaceAreaPack area, Action<RaceAreaPack> choose)
    {
        (this.area, this.choose) = (area, choose);
        (_title.Text, _num.Text) = (area.areaname_, string.Format(Texts.Get("race.teams"), area.teamcount_));
    }

    public void OnClick() => choose(area);
}
