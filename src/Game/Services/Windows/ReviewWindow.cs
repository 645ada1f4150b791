using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Asks for stars, in place of a store's own window.</summary>
public sealed class ReviewWindow : ServiceWindow
{
    private const int Most = 5;

    private static readonly Color GreenRim = Color.Parse("#0d4f1c"), GreyRim = Color.Parse("#47384d");

    private readonly TaskCompletionSource<int> end = new();
    private int chosen;

    internal static Task<int> Ask()
    {
        var window = Make<ReviewWindow>("Review");
        window.Show();
        return window.end.Task;
    }

    protected override void OnCreate() => Choose(0);

    public void OnStar(Button star) => Choose(star.Object.Name["star-".Length..].ToIntOrDefault(0));

    public void OnSend() => End(chosen);

    public override void OnClose() => End(0);

    private void Choose(int stars)
    {
        chosen = stars;
        for (var star = 1; star <= Most; star++) Object.Require($"Window/stars/star-{star}").Require<ImageView>().Sprite = star <= stars ? "star" : "star-empty";
        var send = Object.Require("Window/btn-send");
        send.Require<ButtonTapSpriteChanger>().SetOpen(stars > 0);
        var text = send.Require("label").Require<TextView>();
        text.OutlineColor = text.ShadowColor = stars > 0 ? GreenRim : GreyRim;
    }

    private void End(int stars)
    {
        Leave();
        end.TrySetResult(stars);
    }
}

/// <summary>Stars for the game, and the makers' other games on this machine: a list in the build values, empty as a rule.</summary>
public sealed class ReviewDesk(OnlineSwitches switches) : IReview
{
    public IReadOnlyList<string> InstalledGames { get; } = CloudBuild.Value("InstalledGames").Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);

    public Task<int> Ask() => switches.Stars is { } preset ? Task.FromResult(preset) : ReviewWindow.Ask();
}
