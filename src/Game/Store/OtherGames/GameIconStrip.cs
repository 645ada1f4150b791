using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A row of icons, one for each game that is shown. A tap on one asks whether the player wants to visit the store.</summary>
public abstract class GameIconStrip : Component
{
    private const float TapDelay = 0.3f, TurnDelay = 0.2f;

    /// <summary>The icons stand in the first; the second is one of them, and is copied.</summary>
    public SceneObject? Content, DummyContent;

    /// <summary>As wide as its icons, and never wider than its parent.</summary>
    public SceneObject? ScrollRect;

    /// <summary>Width of an icon, what is added once, and the height; none if the strip keeps its size.</summary>
    protected virtual (float PerIcon, float Added, float Height)? Measure => null;

    /// <summary>The window that asks.</summary>
    protected abstract string Question { get; }

    private static List<SpotAdDetails> Games => SpotAdController.instance.ParentGameList;

    protected override void OnEnable()
    {
        OrientationDetector.OnOrientationChanged += OnOrienatatinoChange;
        OnOrienatatinoChange(OrientationDetector.instance.currentOrientation);
    }

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= OnOrienatatinoChange;

    protected override void OnStart()
    {
        Resize(isFirst: true);
        if (Content == null || DummyContent == null) return;
        foreach (var game in Games)
        {
            if (Content.Find(game.GameId) != null) continue;
            var icon = DummyContent.Copy(Content);
            icon.Name = game.GameId;
            icon.LocalScale = Vector3.One;
            icon.SetActive(true);
            if (SpotAdController.instance.LoadSpotAdIcon(game.IconName) is { } picture) icon.Require<ImageView>().Sprite = picture;
        }
    }

    public void OnOrienatatinoChange(int orientation)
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
        if (OtherGameTaps.Accept()) StartRoutine(IconClickHelper(icon.Name));
    }

    public IEnumerator<Wait> IconClickHelper(string GameId)
    {
        yield return Wait.Seconds(TapDelay);
        if (Internet.IsReachable) OtherGameTaps.AskToLeave(Question, GameId);
        else TellOffline();
    }

    protected virtual void TellOffline() => OtherGameTaps.TellOffline();
}

/// <summary>During a level.</summary>
public sealed class GamePlayAds : GameIconStrip
{
    protected override (float PerIcon, float Added, float Height)? Measure => (105, 40, 100);

    protected override float AddedAtFirst => 0;

    protected override string Question => OtherGameTaps.OverLevel;
}

/// <summary>Below a won level.</summary>
public sealed class LevelcompleteAds : GameIconStrip
{
    protected override (float PerIcon, float Added, float Height)? Measure => (135, 30, 120);

    protected override string Question => OtherGameTaps.OverWindow;

    protected override void TellOffline() => StackManager.instance.ShowMessage("txt_error", "msg_internet", false);
}

/// <summary>In the settings.</summary>
public sealed class SpotAdsSetting : GameIconStrip
{
    protected override string Question => OtherGameTaps.OverWindow;
}
