/*
 * Makes a button for every wave file in the sounds folder and plays its clip when tapped. List
 * builds the buttons, at first from Show and later from the AssetWatch handler, which forgets the
 * loaded clips beforehand. Hear lets short clips overlap on the shared source and treats long ones
 * as tunes to switch on and off.
 */
namespace Ostrel.Stage;

/// <summary>Recipes that change are heard with the next click.</summary>
public sealed class Sounds : Exhibit
{
    private SoundSource source = null!;
    private SceneObject buttons = null!;

    public override string About => "every sound: click one to hear it, and again to end a tune";

    public override void Show()
    {
        var window = Templates.Load("ui/samples/sounds").Copy("Sounds", InterfaceRoot.Main.Object);
        buttons = window.GetInTree<GridLayout>()!.Object;
        window.Add<SoundListener>();
        source = window.Add<SoundSource>();
        List();
        AssetWatch.Start(() =>
        {
            SoundClip.Forget();
            List();
        });
    }

    private void List()
    {
        // Works on a copy of the children, as releasing them changes the collection.
        foreach (var old in buttons.Children.ToArray())
            old.ReleaseNow();
        // Sorted because GetFiles promises no order.
        foreach (var file in Directory.GetFiles(Path.Combine(Device.AssetFolder, "sounds"), "*.wav").Order(StringComparer.Ordinal))
        {
            var name = Path.GetFileNameWithoutExtension(file);
            var button = Templates.Load("ui/parts/button").Copy(name, buttons);
            button.Child("Text")!.Get<Label>()!.Text = name;
            // The clip is looked up at the tap, not when the list is made.
            button.Get<Button>()!.Tapped.Add(() => Hear(SoundClip.Find("sounds/" + name)!));
        }
        buttons.Get<GridLayout>()!.LayOut();
    }

    /// <summary>Short sounds lie on top of each other as they do in a battle.</summary>
    private void Hear(SoundClip clip)
    {
        // In seconds; a clip of exactly 10 already counts as a tune and loops.
        const float tune = 10;
        if (clip.Seconds < tune)
        {
            source.PlayOnce(clip);
            return;
        }
        // Must be read before Stop, or the source would no longer be playing and a second click
        // would restart the tune instead of ending it.
        var again = source.Clip == clip && source.IsPlaying;
        source.Stop();
        (source.Clip, source.Loop) = (clip, true);
        if (!again)
            source.Play();
    }
}
