/*
 * Keeps a share between 0 and 1 and turns it into a picture in Show, which runs after Value,
 * FullLength or OnCreated has changed the state. Slider overrides Show to place its thumb too.
 * Until the full length is known, Show leaves the bar as it is.
 */
namespace Ostrel.Engine;

/// <summary>Shows a share from 0 to 1 as the length of its bar.</summary>
public class ProgressBar : Component
{
    private float value = 1;
    /// <summary>
    /// Negative means not known yet.
    /// </summary>
    private float fullLength = -1;

    /// <summary>An image of a filled form shows the share; any other widget changes its length.</summary>
    public Widget? Bar;
    public bool Upright;
    public Handlers Changed = new();

    [Authored]
    public float Value
    {
        get => value;
        set
        {
            // Clamp would let NaN through, and NaN equals nothing, so setting it again would count
            // as a change each time.
            var next = float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1);
            if (next == this.value)
            {
                return;
            }

            this.value = next;
            Show();
            if (Working)
            {
                Changed.Run(Object);
            }
        }
    }

    /// <summary>The bar's length at 1.</summary>
    public float FullLength
    {
        get => fullLength;
        set
        {
            fullLength = value;
            Show();
        }
    }

    protected internal override void OnCreated()
    {
        // Measured before Show shortens the bar: 200 wide at 0.5 becomes 100.
        if (fullLength < 0 && Bar != null)
        {
            fullLength = Upright ? Bar.Height : Bar.Width;
        }

        Show();
    }

    protected virtual void Show()
    {
        if (!Bar.Alive() || fullLength < 0)
        {
            return;
        }

        if (Bar is Image { Form: ImageForm.FilledRight or ImageForm.FilledUp or ImageForm.FilledAround } image)
        {
            image.Share = value;
            return;
        }

        Bar.Enabled = value > 0;
        if (Upright)
        {
            Bar.Height = fullLength * value;
        }
        else
        {
            Bar.Width = fullLength * value;
        }
    }
}
