using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Asks the player for one to five stars. On a telephone the store has a window for that.</summary>
public sealed class ReviewWindow : ServiceWindow
{
    private const int MaxStars = 5;

    private static readonly Color GreenRim = Color.Parse("#0d4f1c"),
        GreyRim = Color.Parse("#47384d");

    private readonly TaskCompletionSource<int> completion = new();

    /// <summary>0 until the player has tapped a star.</summary>
    private int chosenStars;

    /// <returns>The number of stars; 0 for a player who closes the window.</returns>
    internal static Task<int> Ask()
    {
        var window = Create<ReviewWindow>("Review");
        window.Show();
        return window.completion.Task;
    }

    protected override void OnCreate() => ChooseAndShow(0);

    /// <param name="star">Its object is called "star-1" to "star-5".</param>
    public void OnStar(Button star) => ChooseAndShow(star.Object.Name["star-".Length..].ToIntOrDefault(0));

    public void OnSend() => End(chosenStars);

    public override void OnClose() => End(0);

    /// <summary>The chosen stars can be sent once there is one.</summary>
    private void ChooseAndShow(int stars)
    {
        chosenStars = stars;
        for (var star = 1; star <= MaxStars; star++)
            Object.Require($"Window/stars/star-{star}").Require<ImageView>().Sprite =
                star <= stars ? "star" : "star-empty";
        var send = Object.Require("Window/btn-send");
        send.Require<ButtonTapSpriteChanger>().SetUsable(stars > 0);
        var text = send.Require("label").Require<TextView>();
        text.OutlineColor = text.ShadowColor = stars > 0 ? GreenRim : GreyRim;
    }

    private void End(int stars)
    {
        Close();
        completion.TrySetResult(stars);
    }
}
