using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// One of the two sections of a <see cref="GameCatalogue"/>: the games for everybody, or those for kids. Its pages turn
/// when the player wants it, and by themselves when the player does nothing.
/// </summary>
/// <param name="catalogue">The window that the section is a part of.</param>
/// <param name="name">A name of <see cref="CatalogueKeys"/>.</param>
/// <param name="games">In the order in which they are shown.</param>
internal sealed class CatalogueSection(GameCatalogue catalogue, string name, List<OtherGame> games)
{
    /// <summary>
    /// Seconds in which a page turns. One that turns by itself in an upright window takes a little longer.
    /// </summary>
    private const float TurnTime = 0.3f,
        UprightTurnTime = 0.4f;

    private const float DefaultSecondsPerPage = 6;

    /// <summary>How long a page stays open before the next one comes by itself.</summary>
    private readonly float secondsPerPage = ReadSecondsPerPage();

    /// <summary>Turns the next page when its time has come; null while no page is to turn by itself.</summary>
    private Routine? pageTimer;

    internal string Name => name;

    internal bool IsForKids => name == CatalogueKeys.Kids;

    internal List<OtherGame> Games => games;

    /// <summary>The section in each layout, by the layout's name.</summary>
    internal Dictionary<string, CatalogueView> Views { get; } = [];

    /// <summary>The section in the layout that is shown.</summary>
    internal CatalogueView View => Views[catalogue.CurrentLayout];

    /// <summary>
    /// The id of the game that was chosen last, or of the first one if that game is gone; empty if there are no games.
    /// </summary>
    internal string ChosenGame
    {
        get
        {
            var lastChosen = Settings.GetText(CatalogueKeys.GameOf(name));
            var game = games.Find(game => game.GameId == lastChosen) ?? games.FirstOrDefault();
            return game?.GameId ?? "";
        }
    }

    /// <summary>The remote configuration has the time as a text, such as "6.5".</summary>
    private static float ReadSecondsPerPage()
    {
        var text = FirebaseController.Instance.Config.SecondsPerGamePage;
        var isNumber = float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var seconds);
        var isSensible = isNumber && seconds is > 0 and < 3600;
        return isSensible ? seconds : DefaultSecondsPerPage;
    }

    // ---- Turning pages ----

    /// <param name="pages">1 for the next page, -1 for the one before. Without such a page nothing happens.</param>
    internal void TurnBy(int pages)
    {
        var view = View;
        var page = view.Page + pages;
        var hasPage = page >= 0 && page < view.Pages;
        if (!hasPage || view.IsReturning)
            return;
        StopTimer();
        view.Turn(page, TurnTime, EndTurn);
    }

    private void EndTurn()
    {
        MarkPage();
        RestartTimer();
    }

    /// <summary>Shows by dots which page is open, and by arrows whether there is one before and after it.</summary>
    internal void MarkPage()
    {
        foreach (var view in Views.Values)
        {
            view.Marks.MarkDots(view.Page, catalogue.CurrentDot, catalogue.OtherDot);
            view.Marks.MarkArrows(view.Page, catalogue.OpenArrow, catalogue.ShutArrow);
        }
    }

    /// <summary>Lets the open page stay for its whole time again.</summary>
    internal void RestartTimer()
    {
        StopTimer();
        if (catalogue.Object.ActiveInTree)
            pageTimer = catalogue.StartRoutine(TurnWhenTimeIsUp());
    }

    internal void StopTimer()
    {
        pageTimer?.Stop();
        pageTimer = null;
    }

    private IEnumerator<Wait> TurnWhenTimeIsUp()
    {
        yield return Wait.Seconds(secondsPerPage);
        var view = View;
        if (view.Pages < 2)
            yield break;
        var turnTime = catalogue.IsUpright ? UprightTurnTime : TurnTime;
        view.TurnByItself(turnTime, EndTurn);
    }
}
