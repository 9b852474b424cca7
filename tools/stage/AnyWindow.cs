namespace Ostrel.Stage;

/// <summary>A window by its path, in the state that is named or in its first one. F2 shows the next state, F3 the other language.</summary>
internal sealed class AnyWindow(string path, string? state) : Exhibit
{
    private Sample sample = Sources.SampleOf(path);
    private OpenWindow? opened;

    public override string About => path;

    /// <summary>A window that closed itself is as ready as it gets.</summary>
    public override bool Ready => !opened.Alive() || opened.Ready;

    public override void Show()
    {
        state ??= sample.States.First();
        if (!sample.States.Contains(state))
        {
            throw new SceneFileException([$"{path}{Sample.Ending} has no state '{state}'; it has {string.Join(", ", sample.States)}"]);
        }

        opened = OpenWindow.Open(path, sample, state);
        AssetWatch.Start(Reopen);
        var keys = new SceneObject("Keys").Add<Shortcuts>().Actions;
        keys[Key.F2] = () =>
        {
            var all = sample.States.ToList();
            state = all[(all.IndexOf(state) + 1) % all.Count];
            Reopen();
        };
        keys[Key.F3] = () =>
        {
            Texts.Language = Texts.Language == "en" ? "zh" : "en";
            Reopen();
        };
    }

    /// <summary>With a fault in its file the old window stays.</summary>
    private void Reopen()
    {
        sample = Sources.SampleOf(path);
        state = sample.States.Contains(state!) ? state : sample.States.First();
        _ = Templates.Load(path);
        OpenWindow.CloseAll();
        opened = OpenWindow.Open(path, sample, state!);
    }
}
