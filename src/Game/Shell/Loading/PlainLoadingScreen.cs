using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The loading screen without a tip. Each time it shows one of two pictures, chosen by chance; the levels of a
/// tournament have others.
/// </summary>
public sealed class PlainLoadingScreen : LoadingOverlay
{
    /// <summary>
    /// Parts of both contents in the template: for the road, and for tournaments of five and of ten levels.
    /// </summary>
    private const string RoadPicture = "img-girl",
        FiveLevelPicture = "img_Event_5",
        TenLevelPicture = "img_Event_10";

    public SceneObject? FirstContent,
        SecondContent;

    protected override void OnEnable()
    {
        // As the game begins, before the map is loaded, this screen does not shut the input.
        if (MapScreen.IsLoaded)
            base.OnEnable();
        if (FirstContent == null || SecondContent == null)
            return;
        var content = Chance.Range(0, 2) == 0 ? FirstContent : SecondContent;
        FirstContent.SetActive(content == FirstContent);
        SecondContent.SetActive(content == SecondContent);
        content.ShowPart(RoadPicture, !IsTournament);
        content.ShowPart(FiveLevelPicture, IsFiveLevelTournament);
        content.ShowPart(TenLevelPicture, IsTenLevelTournament);
    }
}
