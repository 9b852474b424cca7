namespace Ostrel.Game;

/// <summary>The card of a race, with its land and people.</summary>
public class ItemRaceCardController : Component
{
    public Label LabelRace, LabelRaceDes;
    public Image SpriteRaceTex, SpiteLight;

    /// <summary>Everybody may build this race today.</summary>
    public SceneObject SpriteRightTag;

    /// <summary>The player has won somebody of this race and hasn't looked at him.</summary>
    public SceneObject LabelNewGo;

    private int raceId;

    /// <param name="place">Neighbours take turns with blue and violet.</param>
    public void ShowUI(int raceId, int place, bool isFree, bool isNew)
    {
        this.raceId = raceId;
        var raceName = MonserShowManager.nameOf(raceId);
        SpriteRaceTex.Picture = raceName;
        LabelRace.Text = Texts.Get(raceName + "Name");
        LabelRace.LowerColour = MonserShowManager.colourOf(raceName);
        LabelRaceDes.Text = Texts.Get(raceName + "Des");
        (SpiteLight.Picture, LabelRaceDes.Colour) = place % 2 == 0
            ? ("RaceCardLightBlue", Styles.Colour("card_blue")) : ("RaceCardLightZi", Styles.Colour("card_violet"));
        SpriteRightTag.Active = isFree;
        LabelNewGo.Active = isNew;
    }

    public void OnTapped() => Object.GetInAncestors<MonserShowManager>()?.OpenRace(raceId);
}
