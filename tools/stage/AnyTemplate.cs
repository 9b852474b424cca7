namespace Ostrel.Stage;

/// <summary>Any template by its path: windows fill the screen, things in space stand on a table and turn.</summary>
internal sealed class AnyTemplate(string path) : Exhibit
{
    public override string About => path;

    public override void Show()
    {
        Templates.Load(path).Copy(path);
    }
}
