namespace Ostrel.Game;

/// <summary>Where one writes or speaks what one has to say.</summary>
public class ChatLine : Component
{
    public InputField input;
    public Button send, faces, mic;
}
