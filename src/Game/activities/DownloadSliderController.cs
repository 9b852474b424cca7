/*
 * Shows one fraction twice, as a bar's position and as text.
 */
namespace Ostrel.Game;

/// <summary>How much of a download has come.</summary>
public class DownloadSliderController : Component
{
    public ProgressBar slider;
    public Label LabelPercent;

    public void ShowUI(float value)
    {
        slider.Value = value;
        // Invariant culture keeps the point: 0.5 reads 50.00% everywhere.
        LabelPercent.Text = string.Create(System.Globalization.CultureInfo.InvariantCulture, $"{value * 100:N2}%");
    }
}
