using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Base of the windows that greet a player who has got a place in a ranked tournament.</summary>
public abstract class TournamentStart : Component
{
    private const float InputPause = 1;

    [Names(NameOf.Sound)]
    public string StartSound = "";

    protected abstract ISlotTournament Tournament { get; }

    /// <summary>For reports.</summary>
    protected abstract string ScreenName { get; }

    protected override void OnEnable()
    {
        Analytics.Instance.LogScreen(ScreenName);
        Object.PlaySound(StartSound);
    }

    protected override void OnStart()
    {
        Tournament.NoteStartTold();
        InputController.Instance.DisableInputFor(InputPause);
    }

    public void OnClosePressed(Button button) => this.CloseWithTap(button, nameof(OnClose));

    public void OnClose() => ScreenStack.Instance.Close(Object);
}

/// <summary>Base of the windows for a tournament that has ended without a prize. Showing one settles the tournament.</summary>
public abstract class TournamentEnd : Component, IWindow
{
    private const float CloseDelay = 0.5f;

    public TextView? ContentText;

    /// <summary>Where the player's place stands, if the window has one for it.</summary>
    public SceneObject? Place;

    protected abstract ISlotTournament Tournament { get; }

    /// <summary>For reports.</summary>
    protected abstract string ScreenName { get; }

    /// <summary>Its text, with a place for the number of prizes.</summary>
    protected abstract string Message { get; }

    protected override void OnStart()
    {
        Analytics.Instance.LogScreen(ScreenName);
        // Nobody has set a prize for a place among the first: the text must not say that others have won them all.
        var (message, number) = Tournament.IsOver && Tournament.OwnRank <= Standings.LastPrize ? ("txt_rewardForWinnerStar1", Tournament.OwnRank) : (Message, Standings.LastPrize);
        if (ContentText != null) ContentText.SetFormattedTextById(message, new TextPlaceholder("###", number.ToString(CultureInfo.InvariantCulture)));
        if (Place != null)
        {
            Place.SetActive(Tournament.IsOver);
            Place.Require("txt-place").Require<TextView>().Text = string.Create(CultureInfo.InvariantCulture, $"#{Tournament.OwnRank}");
        }

        // From here on it is forgotten.
        Settle();
    }

    protected virtual void Settle() => Tournament.EndWithoutPrize(null);

    /// <summary>There is nothing to wait for: no pause holds this button.</summary>
    public void OnClosePressed(Button button)
    {
        if (IsCallPending(nameof(OnClose))) return;
        InputController.Instance.DisableInputFor(CloseDelay);
        GameUIController.Instance.OnButtonTap(button);
        CallLater(nameof(OnClose), CloseDelay);
    }

    public void OnClose() => ScreenStack.Instance.Close(Object);

    void IWindow.OnClosed() => OnClosed();

    protected virtual void OnClosed()
    {
    }
}
