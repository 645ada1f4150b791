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
        Analytics.Instance.LogScreenName(ScreenName);
        Object.audio_playOneShot(StartSound);
    }

    protected override void OnStart()
    {
        Tournament.doShowStartScreen = false;
        InputController.instance.DisableInputForDelay(InputPause);
    }

    public void OnClosePressed(Button button) => this.CloseWithTap(button, nameof(OnClose));

    public void OnClose() => StackManager.instance.Close(Object);
}

/// <summary>Base of the windows for a tournament that has ended without a prize. Showing one settles the tournament.</summary>
public abstract class TournamentEnd : Component, IWindow
{
    private const float CloseDelay = 0.5f;

    public TextView? text_Content;

    /// <summary>Where the player's place stands, if the window has one for it.</summary>
    public SceneObject? place;

    protected abstract ISlotTournament Tournament { get; }

    /// <summary>For reports.</summary>
    protected abstract string ScreenName { get; }

    /// <summary>Its text, with a place for the number of prizes.</summary>
    protected abstract string Message { get; }

    protected override void OnStart()
    {
        Analytics.Instance.LogScreenName(ScreenName);
        // Nobody has set a prize for a place among the first: the text must not say that others have won them all.
        var (message, number) = Tournament.isTournamentCompleted && Tournament.UserRank <= Standings.LastPrize ? ("txt_rewardForWinnerStar1", Tournament.UserRank) : (Message, Standings.LastPrize);
        if (text_Content != null) text_Content.setFormattedTextWithID(message, new TextFormation("###", number.ToString(CultureInfo.InvariantCulture)));
        if (place != null)
        {
            place.SetActive(Tournament.isTournamentCompleted);
            place.Require("txt-place").Require<TextView>().Text = string.Create(CultureInfo.InvariantCulture, $"#{Tournament.UserRank}");
        }

        // From here on it is forgotten.
        Settle();
    }

    protected virtual void Settle() => Tournament.SetClaimForOthers(null);

    /// <summary>There is nothing to wait for: no pause holds this button.</summary>
    public void OnClosePressed(Button button)
    {
        if (IsCallPending(nameof(OnClose))) return;
        InputController.instance.DisableInputForDelay(CloseDelay);
        GameUIController.instance.OnButtonTap(button, GameUIController.ButtonTypes.close_button, true);
        CallLater(nameof(OnClose), CloseDelay);
    }

    public void OnClose() => StackManager.instance.Close(Object);

    void IWindow.OnClosed() => OnClosed();

    protected virtual void OnClosed()
    {
    }
}
