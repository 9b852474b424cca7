namespace Ostrel.Game;

/// <summary>What a line of a talk is shown with, left or right.</summary>
public class ItemChatSide : Component
{
    public Label LabelName, LabelContext, LabelTime, LableLevel;
    public Image Image, ImageFrame;
    public TouchArea Words, Player;
}
