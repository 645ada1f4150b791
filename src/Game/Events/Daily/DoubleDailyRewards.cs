using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows that a clip has doubled the reward of today's card. The template's name, "DouobleDailyRewards", is misspelt.
/// </summary>
public sealed class DoubleDailyRewards : Component
{
    public SceneObject? Card;

    /// <summary>The id of its reward in <see cref="DailyCardRewards"/>.</summary>
    private int doubledCard;

    internal static void Open(int card)
    {
        var window = ScreenStack.Instance.OpenScreen("DouobleDailyRewards");
        if (window != null && window.Get<DoubleDailyRewards>() is { } doubled)
            doubled.doubledCard = card;
    }

    protected override void OnStart()
    {
        if (Card != null)
            DailyCardRewards.ShowPicture(Card, doubledCard);
    }

    public void OnClosePressed(Button clickedButton) => this.CloseWithTap(clickedButton);

    public void OnGreatButtonPressed(Button clickedButton) => this.CloseWithTap(clickedButton);

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
