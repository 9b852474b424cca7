/*
 * Gives a list the numbers 1 to 10,000 as its records and dresses each row from its number alone.
 * A tap stores the chosen number and fills the list again, which is how the mark moves from one
 * row to another.
 */
namespace Ostrel.Stage;

public sealed class LongList : Exhibit
{
    private static readonly string[] names = ["Rowan", "小明", "Brenna the Builder", "月光守护者", "Oakheart", "飞天小猪", "Captain Thistledown of the Nine Lanes", "阿狸"];
    private static readonly string[] icons = ["icon_star", "icon_crown", "icon_shield", "icon_sword", "icon_heart"];

    private RecordList list = null!;
    private int chosen = 1;

    public override string About => "a list of 10,000 records: drag it, turn the wheel, tap a row";

    public override void Show()
    {
        list = Templates.Load("ui/samples/list").Copy("List", InterfaceRoot.Main.Object).GetInTree<RecordList>(hiddenToo: true)!;
        Fill();
    }

    private void Fill() => list.Fill(Enumerable.Range(1, 10_000), ShowRow);

    /// <summary>
    /// Sets every part on each call, also Chosen to false, so that a row which showed another
    /// record before keeps nothing of it. Names and icons repeat by remainder: number 1 gets
    /// names[1] and icons[1], number 8 gets names[0] and icons[3].
    /// </summary>
    private void ShowRow(SceneObject row, int number)
    {
        row.Child("Picture")!.Get<Image>()!.Picture = icons[number % icons.Length];
        row.Child("Name")!.Get<Label>()!.Text = names[number % names.Length];
        row.Child("Number")!.Get<Label>()!.Text = $"{number:N0}";
        row.Child("Chosen")!.Active = number == chosen;
        TouchArea.Of(row).Tapped.Set(() =>
        {
            chosen = number;
            Fill();
        });
    }
}
