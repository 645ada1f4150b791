using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows the games of one section of a <see cref="GameCatalogue"/> in one layout: pages of icons side by side on a
/// strip that moves, a dot for each page, and the chosen game above them. The objects with these names are in the
/// templates GamePages, GameSlots, PageArrows and GameBanner.
/// </summary>
internal sealed class CatalogueView
{
    private readonly SceneObject root,
        strip;

    /// <summary>The hidden page that is copied. It has rows, and these have a place for each game.</summary>
    private readonly SceneObject emptyPage;

    private TweenHandle? turning;

    internal CatalogueView(SceneObject root)
    {
        this.root = root;
        var lower = root.Require("BottomPart");
        Frame = lower.Require("view");
        strip = Frame.Require("content");
        emptyPage = strip.Children[0];
        Marks = new PageMarks(dots: lower.Require("Pagging"), arrows: lower.Find("Navigation"));
    }

    /// <summary>The visible part of the strip.</summary>
    internal SceneObject Frame { get; }

    internal PageMarks Marks { get; }

    /// <summary>The number of the shown page; 0 is the first.</summary>
    internal int Page { get; private set; }

    internal int Pages { get; private set; }

    internal bool IsBuilt { get; private set; }

    /// <summary>
    /// The strip runs back from the last page to the first by itself. Meanwhile the player cannot turn pages.
    /// </summary>
    internal bool IsReturning { get; private set; }

    private float PageWidth => emptyPage.Rect!.Size.X;

    // ---- Making the pages ----

    /// <param name="games">In the order in which they fill the pages. A game without a picture leaves its place
    /// empty.</param>
    /// <param name="pictureOf">The icon of a game; null if there is none.</param>
    /// <param name="hidesSingleDot">A single page has no dot.</param>
    internal void Build(IReadOnlyList<OtherGame> games, Func<OtherGame, string?> pictureOf, bool hidesSingleDot)
    {
        IsBuilt = true;
        var pagesOfGames = games.Chunk(PlacesOf(emptyPage).Count()).ToList();
        Pages = pagesOfGames.Count;
        strip.Rect!.SetSize(new Vector2(Pages * PageWidth, emptyPage.Rect!.Size.Y));
        for (var i = 0; i < Pages; i++)
        {
            var page = emptyPage.Copy(strip);
            page.Name = $"Content{i}";
            page.AnchoredPosition = new Vector2(i * PageWidth, 0);
            foreach (var (place, game) in PlacesOf(page).Zip(pagesOfGames[i]))
                if (pictureOf(game) is { } picture)
                    Fill(place, game, picture);
            page.SetActive(true);
        }

        Marks.Make(Pages, hidesSingleDot);
    }

    private static IEnumerable<SceneObject> PlacesOf(SceneObject page) => page.Children.SelectMany(row => row.Children);

    private static void Fill(SceneObject place, OtherGame game, string picture)
    {
        // A tap finds its game by this name.
        place.Name = game.GameId;
        place.Require<ImageView>().Sprite = picture;
        place.Require("txt-name").Require<TextView>().Text = game.GameName;
        place.SetActive(true);
    }

    /// <summary>
    /// An upright page has four rows with four games each. This makes its panel a row shorter, before any page is made.
    /// </summary>
    internal void RemoveFourthRow()
    {
        const float rowHeight = 175;
        var panel = root.Require("panel");
        panel.Rect!.SetSize(panel.Rect.Size - new Vector2(0, rowHeight));
        // The upper edge stays where it is.
        panel.AnchoredPosition += new Vector2(0, rowHeight / 2);
        root.Require("BottomPart/Pagging").AnchoredPosition += new Vector2(0, rowHeight);
    }

    // ---- The chosen game ----

    /// <summary>The icon of a game; null if no page has it.</summary>
    internal SceneObject? SlotOf(string gameId) =>
        strip
            .Children.Where(page => page != emptyPage)
            .SelectMany(PlacesOf)
            .FirstOrDefault(place => place.Name == gameId);

    /// <summary>Shows a game above the pages, if the layout has room for it there.</summary>
    internal void ShowGame(string? banner, string name)
    {
        if (root.Find("TopParent") is not { } place)
            return;
        place.Require("banner").Require<ImageView>().Sprite = banner ?? "";
        place.Require("txt-name").Require<TextView>().Text = name;
    }

    // ---- Turning ----

    /// <summary>
    /// Moves the strip to a page. A turn that is still under way is given up, and does not call its
    /// <paramref name="ended"/>.
    /// </summary>
    internal void Turn(int page, float time, Action? ended = null)
    {
        turning?.Kill();
        Page = page;
        turning = strip
            .DoAnchorPosX(-page * PageWidth, time)
            .OnComplete(() =>
            {
                IsReturning = false;
                ended?.Invoke();
            });
    }

    /// <summary>Moves on to the next page, and from the last one back to the first.</summary>
    internal void TurnByItself(float time, Action ended)
    {
        IsReturning = Page + 1 >= Pages;
        Turn(IsReturning ? 0 : Page + 1, time, ended);
    }

    /// <summary>Puts the strip where its page is, after the layout was hidden in the middle of a turn.</summary>
    internal void Align(float time)
    {
        IsReturning = false;
        Turn(Page, time);
    }
}
