namespace Ostrel.Game;

/// <summary>Lets a king's life rise and fall, for whoever shapes a bar and wants to see all that it can show.</summary>
public class UI_KingProgress : Component
{
    /// <summary>Of the whole, in a second.</summary>
    private const float Pace = 0.4f;

    public int _numMax = 1000;

    private ProgressBar _uiProgress;
    private Label _uiLabel;
    private float _fPercent;
    private bool _bDir = true;

    protected override void OnStarted()
    {
        _uiProgress = Need<ProgressBar>();
        _uiLabel = Object.GetInTree<Label>()!;
    }

    protected override void OnUpdate()
    {
        _fPercent = Math.Clamp(_fPercent + (_bDir ? Pace : -Pace) * Frame.Delta, 0, 1);
        _bDir = _bDir ? _fPercent < 1 : _fPercent <= 0;
        _uiProgress.Value = _fPercent;
        _uiLabel.Text = $"{(int)(_numMax * _fPercent)}/{_numMax}";
    }
}
