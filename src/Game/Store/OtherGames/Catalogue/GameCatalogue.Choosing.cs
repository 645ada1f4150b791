using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// In a catalogue of other games, the player chooses a game by a tap on its icon. It gets a frame, and a banner that
/// leads to the store.
/// </summary>
public sealed partial class GameCatalogue
{
    /// <summary>Seconds for which taps are ignored after one on an icon.</summary>
    private const float IconPause = 0.2f;

    /// <summary>
    /// The frame around the chosen icon of each section; null in a catalogue whose icons lead to the store.
    /// </summary>
    public SceneObject? SelectedGameFrame,
        SelectedKidsGameFrame;

    /// <summary>By how much the frame is larger than the icon.</summary>
    public float FrameRim { get; set; } = 5;

    /// <summary>Without a connection a tap brings a plain message, and not the window "ConnectionLostPopup".</summary>
    public bool HasOfflineMessage { get; set; }

    public void OnIconClick(SceneObject icon)
    {
        if (!OtherGameTaps.TryTap(IconPause))
            return;
        PutFrameOn(icon, openSection);
        ShowGame(icon.Name);
    }

    /// <summary>Shows a game above the icons, in both layouts, and remembers it.</summary>
    private void ShowGame(string gameId)
    {
        if (CatalogueGames.Find(gameId) is not { } game)
            return;
        // The player is looking at a game of this page.
        openSection.RestartTimer();
        Settings.SetText(CatalogueKeys.GameOf(openSection.Name), gameId);
        var picture = games.BannerOf(game, openSection.IsForKids);
        foreach (var view in openSection.Views.Values)
            view.ShowGame(picture, game.GameName);
    }

    // ---- The frame ----

    /// <summary>Moves the frame to the chosen game in the layout and the section that are shown now.</summary>
    public void PlaceFrame() => FrameChosenGame(openSection);

    private void FrameChosenGame(CatalogueSection section)
    {
        if (section.View.SlotOf(section.ChosenGame) is { } icon)
            PutFrameOn(icon, section);
    }

    private void PutFrameOn(SceneObject icon, CatalogueSection section)
    {
        var frame = section == everybody ? SelectedGameFrame : SelectedKidsGameFrame;
        if (frame == null)
            return;
        frame.SetParent(icon, keepWorldTransform: false);
        frame.LocalScale = Vector3.One;
        frame.AnchoredPosition = Vector2.Zero;
        frame.Rect!.SetSize(icon.Rect!.Size + new Vector2(FrameRim));
        frame.SetActive(true);
    }

    // ---- The store ----

    /// <param name="clicked">The banner of the chosen game, or an icon that leads to the store and is named by its
    /// game's id.</param>
    public void OnBannerClick(SceneObject clicked)
    {
        if (!OtherGameTaps.TryTap())
            return;
        var gameId = IsBuiltIn ? clicked.Name : openSection.ChosenGame;
        StartRoutine(VisitStore(gameId));
    }

    private IEnumerator<Wait> VisitStore(string gameId)
    {
        yield return Wait.Seconds(TapDelay);
        if (!Internet.IsReachable)
            TellOffline();
        else
            games.OpenStorePage(gameId);
    }

    private void TellOffline()
    {
        if (HasOfflineMessage)
            ScreenStack.Instance.ShowMessage("txt_note", "msg_internet", isOnTop: false);
        else
            OtherGameTaps.TellOffline();
    }
}
