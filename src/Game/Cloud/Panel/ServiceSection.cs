/*
 * Lists buttons that open windows or call managers directly, with two more lines while a map
 * exists. The side panel is recognised by its name alone: Lines looks for it to show the switch's
 * state, and ToggleSidePanel looks again on the tap to choose between removing and spawning it.
 * Openers turns the list of window names into lines.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets testers look at windows that otherwise open seldom and by themselves, such as the question for a rating, and at
/// a panel that only other editions of the game show.
/// </summary>
public sealed class ServiceSection : DeveloperSection
{
    private const string SidePanel = "SidePanel";

    private static readonly string[] Windows =
    [
        "LoveOurGame",
        "RateusScreen",
        "ReviewScreen",
        "FeedbackScreen",
        "GDPR_DeleteData",
        "GDPR_Update",
    ];

    public override string Title => "Services";

    public override int SortOrder => 60;

    public override IEnumerable<DeveloperLine> Lines()
    {
        var map = MapScreen.Instance;
        if (map != null)
        {
            yield return ToggleLine("The map's side panel", map.Object.Find(SidePanel) != null, () =>
                ToggleSidePanel(map.Object)
            );
            yield return new DeveloperLine("The map's button for a rating", "show", () =>
                map.Object.Require<MapRatingButton>().Show(true)
            );
        }

        yield return new DeveloperLine("What the player thinks of the game", "ask if due", () =>
            RatingManager.Instance.AskIfDue()
        );
        yield return new DeveloperLine("A language that suits the player", "offer", OfferLanguage);
        foreach (var opener in Openers(Windows))
            yield return opener;
    }

    private static void OfferLanguage()
    {
        // Used if the currency suggests no language: an empty guess opens the prompt with DE, and
        // any other goes in as it is.
        const string example = "DE";
        var language = LanguageGuess.FromCurrency(StorePrices.Currency);
        LanguagePrompt.Open(language.Length > 0 ? language : example);
    }

    public static void ToggleSidePanel(SceneObject map)
    {
        // The spawned panel has to get this name, or the next tap would not find it and would
        // spawn a second one.
        if (map.Find(SidePanel) is { } shown)
            EngineObject.Destroy(shown);
        else
            Templates.Load("Map/SidePanel")!.Spawn(map).Name = SidePanel;
    }
}
