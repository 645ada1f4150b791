using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A row of icons, one for each game that is shown. A tap on one asks whether the player wants to visit the store.</summary>
public abstract class GameIconStrip : Component
{
    private const float TapDelay = 0.3f, TurnDelay = 0.2f;

    /// <summary>The icons stand in the first; the second is one of them, and is copied.</summary>
    public SceneObject? Content, IconTemplate;

    /// <summary>As wide as its icons, and never wider than its parent.</summary>
    public SceneObject? ScrollRect;

    /// <summary>Width of an icon, what is added once, and the height; none if the strip keeps its size.</summary>
    protected virtual (float PerIcon, float Added, float Height)? Measure => null;

    /// <summary>The window that asks.</summary>
    protected abstract string Question { get; }

    private static List<OtherGame> Games => OtherGamesController.Instance.ShownGames;

    protected override void OnEnable()
    {
        OrientationDetector.OnOrientationChanged += OnOrientationChanged;
        OnOrientationChanged(OrientationDetector.Instance.CurrentOrientation);
    }

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= OnOrientationChanged;

    protected override void OnStart()
    {
        Resize(isFirst: true);
        if (Content == null || IconTemplate == null) return;
        foreach (var game in Games)
        {
            if (Content.Find(game.GameId) != null) continue;
            var icon = IconTemplate.Copy(Content);
            icon.Name = game.GameId;
            icon.LocalScale = Vector3.One;
            icon.SetActive(true);
            if (OtherGamesController.Instance.GetIcon(game.IconName) is { } picture) icon.Require<ImageView>().Sprite = picture;
        }
    }

    public void OnOrientationChanged(int orientation)
    {
        if (orientation is OrientationDetector.Portrait or OrientationDetector.LandscapeLeft) CallLater(nameof(SetScrollWidth), TurnDelay);
    }

    public void SetScrollWidth() => Resize(isFirst: false);

    /// <summary>What is added at first: some strips get their part only when the window is turned.</summary>
    protected virtual float AddedAtFirst => Measure?.Added ?? 0;

    private void Resize(bool isFirst)
    {
        if (Measure is not { } size || ScrollRect == null || ScrollRect.Rect is not { } rect || ScrollRect.Parent is not { Rect: { } room }) return;
        rect.SetSize(new Vector2(MathF.Min(room.Size.X, Games.Count * size.PerIcon + (isFirst ? AddedAtFirst : size.Added)), size.Height));
    }

    public void OnGameIconClick(SceneObject icon)
    {
        if (OtherGameTaps.Accept()) StartRoutine(AskToLeave(icon.Name));
    }

    public IEnumerator<Wait> AskToLeave(string gameId)
    {
        yield return Wait.Seconds(TapDelay);
        if (Internet.IsReachable) RedirectToStorePopup.Open(Question, gameId);
        else TellOffline();
    }

    protected virtual void TellOffline() => OtherGameTaps.TellOffline();
}

/// <summary>During a level.</summary>
public sealed class LevelGameStrip : GameIconStrip
{
    protected override (float PerIcon, float Added, float Height)? Measure => (105, 40, 100);

    protected override float AddedAtFirst => 0;

    protected override string Question => OtherGameTaps.OverLevel;
}

/// <summary>Below a won level.</summary>
public sealed class WonLevelGameStrip : GameIconStrip
{
    protected override (float PerIcon, float Added, float Height)? Measure => (135, 30, 120);

    protected override string Question => OtherGameTaps.OverWindow;

    protected override void TellOffline() => ScreenStack.Instance.ShowMessage("txt_error", "msg_internet", false);
}

/// <summary>In the settings.</summary>
public sealed class SettingsGameStrip : GameIconStrip
{
    protected override string Question => OtherGameTaps.OverWindow;
}
