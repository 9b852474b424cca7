namespace Ostrel.Game;

/// <summary>An area, and how many teams race there.</summary>
public class UI_ItemRaceArea : Component
{
    public Label _title, _num;

    private RaceAreaPack area_;
    private Action<RaceAreaPack> choose_ = static _ => { };

    public void Show(RaceAreaPack area, Action<RaceAreaPack> choose)
    {
        (area_, choose_) = (area, choose);
        (_title.Text, _num.Text) = (area.areaname_, string.Format(Texts.Get("race.teams"), area.teamcount_));
    }

    public void OnClick() => choose_(area_);
}
