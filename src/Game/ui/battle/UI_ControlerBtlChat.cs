namespace Ostrel.Game;

/// <summary>Prepared words to send with one tap.</summary>
public partial class UI_ControlerBtlChat : Component
{
}
