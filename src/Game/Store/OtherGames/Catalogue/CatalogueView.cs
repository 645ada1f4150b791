using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// One section in one layout: its pages side by side on a strip that moves, a dot for each, and the chosen game above them. Its
/// template says what there is: "TopParent" with "banner" and "txt-name", "BottomPart" with "view/content", "Pagging" and "Navigation".
/// </summary>
internal sealed class CatalogueView
{
    private readonly SceneObject content, page, dots;
    private readonly SceneObject? arrows;
    private readonly int slots;

    private TweenHandle? turning;

    internal CatalogueView(SceneObject root)
    {
        Root = root;
        var lower = root.Require("BottomPart");
        Frame = lower.Require("view");
        content = Frame.Require("content");
        page = content.Children[0];
        dots = lower.Require("Pagging");
        arrows = lower.Find("Navigation");
        slots = page.Children.Sum(row => row.Children.Count);
    }

    internal SceneObject Root { get; }

    /// <summary>What is seen of the strip.</summary>
    internal SceneObject Frame { get; }

    internal int Page { get; private set; }

    internal int Pages { get; private set; }

    internal bool IsBuilt { get; private set; }

    /// <summary>It goes back to the first page: whoever swipes now wants something else.</summary>
    internal bool IsReturning { get; private set; }

    private float Step => page.Rect!.Size.X;

    /// <summary>Games in their order, page after page; one without a picture leaves a gap.</summary>
    internal void Build(IReadOnlyList<OtherGame> games, Func<OtherGame, string?> pictureOf, bool hidesSingleDot)
    {
        IsBuilt = true;
        Pages = (games.Count + slots - 1) / slots;
        content.Rect!.SetSize(new Vector2(Pages * Step, page.Rect!.Size.Y));
        for (var i = 0; i < Pages; i++)
        {
            var made = page.Copy(content);
            made.Name = $"Content{i}";
            made.AnchoredPosition = new Vector2(i * Step, 0);
            foreach (var (slot, game) in made.Children.SelectMany(row => row.Children).Zip(games.Skip(i * slots)))
            {
                if (pictureOf(game) is not { } picture) continue;
                slot.Name = game.GameId;
                slot.Require<ImageView>().Sprite = picture;
                if (slot.Find("txt-name") is { } label) label.Require<TextView>().Text = game.GameName;
                slot.SetActive(true);
            }

            made.SetActive(true);
        }

        var isSingle = Pages < 2 && hidesSingleDot;
        for (var i = 0; i < Pages && !isSingle; i++)
        {
            var dot = dots.Require("Dummy").Copy(dots);
            dot.Name = $"Page{i}";
            dot.SetActive(true);
        }

        if (arrows != null) arrows.SetActive(Pages > 1);
    }

    internal SceneObject? SlotOf(string gameId) => content.Children.Skip(1).SelectMany(made => made.Children).SelectMany(row => row.Children).FirstOrDefault(slot => slot.Name == gameId);

    internal void ShowGame(string? banner, string name)
    {
        if (Root.Find("TopParent/banner") is { } image) image.Require<ImageView>().Sprite = banner ?? "";
        if (Root.Find("TopParent/txt-name") is { } label) label.Require<TextView>().Text = name;
    }

    // ---- Turning ----

    /// <summary>A turn that is still under way makes room for the new one.</summary>
    internal void Turn(int to, float time, Action? ended = null)
    {
        turning?.Kill();
        Page = to;
        turning = content.DoAnchorPosX(-to * Step, time).OnComplete(() =>
        {
            IsReturning = false;
            ended?.Invoke();
        });
    }

    /// <summary>The next page, and after the last one the first.</summary>
    internal void TurnByItself(float time, Action ended)
    {
        IsReturning = Page + 1 >= Pages;
        Turn(IsReturning ? 0 : Page + 1, time, ended);
    }

    /// <summary>Puts the strip where its page is.</summary>
    internal void Align(float time)
    {
        IsReturning = false;
        if (Page < 0 || Page >= Pages) Page = 0;
        Turn(Page, time);
    }

    internal void MarkDots(string here, string elsewhere)
    {
        for (var i = 0; i < Pages; i++)
            if (dots.Find($"Page{i}") is { } dot) dot.Require<ImageView>().Sprite = i == Page ? here : elsewhere;
    }

    internal void MarkArrows(string open, string shut)
    {
        if (arrows == null) return;
        arrows.Require("Next/Image").Require<ImageView>().Sprite = Page + 1 < Pages ? open : shut;
        arrows.Require("Previous/Image").Require<ImageView>().Sprite = Page > 0 ? open : shut;
    }
}
