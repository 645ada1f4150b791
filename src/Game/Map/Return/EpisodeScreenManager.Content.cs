using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The ground of the map: one for the whole road, and one for each tournament and theme with levels of its own. Whatever the
/// return finds, it ends with a ground that is shown.
/// </summary>
public partial class EpisodeScreenManager
{
    private const string TenLevelContent = "EpisodeContainer-1-Level_10";
    private const float LeaveTime = 0.7f, NarrowTen = 0.9f;

    /// <summary>The ground that is shown.</summary>
    public SceneObject? _container_episodeContent;

    /// <summary>Holds its level buttons.</summary>
    public SceneObject? _container_episodeLevel;

    /// <summary>The player's frame on it.</summary>
    public EpisodeScreenFrameMove? _movingObject;

    public IEnumerator<Wait> SetEpisodeEnvironment(int EpisodeNumber)
    {
        var isSpecial = EpisodeData._isSpecialEpisode;
        if (isEventLevel) EpisodeNumber = 1;
        else
        {
            var profile = UserProfile.instance;
            UserProfile.SetisRuntimeEpisode(profile.staticEpisodes < EpisodeNumber && EpisodeNumber <= profile.InGameEpisodes);
            Listeners.Call(OnThemeChanged, isSpecial);
            Constants.introLevelNo = IntroOver;
            Object.ShowPart("SafeArea/btn-eventExit", UserProfile.RunningEvent.Length > 0);
            ForgetOpenedEpisode(isSpecial);
        }

        var wanted = ContentOf(EpisodeNumber, isSpecial);
        if (_container_episodeContent != null && _container_episodeContent.Name != wanted)
            yield return StartRoutine(SwapEpisodes(_container_episodeContent, EpisodeNumber, wanted != AssetBundleLoader.RoadContent));
        if (_container_episodeContent == null) _container_episodeContent = AssetBundleLoader.Instance.LoadEpisodeContent(wanted);
        if (isEventLevel || isSpecial) EpisodeData._currentEpisodeNumber = 1;
        SetRefrencesForEpsiodeContainer();
        yield return Wait.Frame;
    }

    private string ContentOf(int episode, bool isSpecial) =>
        isEventLevel ? "EpisodeContainer-1-" + UserProfile.RunningEvent : isSpecial ? $"EpisodeScreen-Content-{episode}-SPL" : AssetBundleLoader.RoadContent;

    /// <summary>The ground that the player left is there at once, unless another one is about to come.</summary>
    private void ShowLastContent()
    {
        if (_container_episodeContent != null && _container_episodeContent.Name == ContentOf(EpisodeData._currentEpisodeNumber, EpisodeData._isSpecialEpisode))
            _container_episodeContent.SetActive(true);
    }

    /// <summary>Takes the old ground away.</summary>
    public IEnumerator<Wait> SwapEpisodes(SceneObject LastContainer, int NewEpisodeNumber, bool ShowLoading)
    {
        if (ShowLoading) yield return Wait.Seconds(LeaveTime);
        EpisodeData._currentEpisodeNumber = NewEpisodeNumber;
        // The road's ground is large, and comes back unchanged.
        if (LastContainer != null && LastContainer.Name == AssetBundleLoader.RoadContent) LastContainer.SetActive(false);
        else if (LastContainer != null) Destroy(LastContainer);
        _container_episodeContent = null;
        _container_episodeLevel = null;
        _movingObject = null;
        yield return Wait.Frame;
    }

    /// <summary>The next return loads its ground anew.</summary>
    public void DropContent()
    {
        if (_container_episodeContent != null) Destroy(_container_episodeContent);
        _container_episodeContent = _container_episodeLevel = null;
        _movingObject = null;
    }

    private static bool IsThemeComplete => Settings.GetInt("ThemeEpisodeCompelte_" + UserProfile.CurrentTheme) == 1;

    /// <summary>An episode whose opening has been celebrated is no news any more.</summary>
    private void ForgetOpenedEpisode(bool isSpecial)
    {
        const string highlightKey = "eventExitHighlighted";
        var isComplete = false;
        if (isSpecial)
        {
            if (IsThemeComplete)
                isComplete = EpisodeData._unlockEpisode && UserProfile.Theme_LastUnlokedLevel == UserProfile.TotalThemeLevles;
            if (isFromLevelComplete_spotad && Settings.GetInt(highlightKey) == 0)
            {
                Settings.SetInt(highlightKey, 1);
                Object.ShowPart("SafeArea/btn-eventExit/arrow-img", true);
            }
        }
        else if (Settings.GetInt(EpisodeUnlock.ShownKey, 1) >= EpisodeData._currentEpisodeNumber && EpisodeData._unlockEpisode)
        {
            EpisodeData._unlockEpisode = false;
            isComplete = UserProfile.LastUnlokedLevel == UserProfile.TotalLevels;
        }

        if (EpisodeData._unlockEpisode || isComplete) EpisodeData._unlockLevel = EpisodeData._unlockEpisode = false;
    }

    /// <summary>Puts the ground in its place and finds what the map works with.</summary>
    public bool SetRefrencesForEpsiodeContainer()
    {
        if (_container_episodeContent == null) return true;
        var (content, canvas) = (_container_episodeContent, GameUIController.instance.UICanvas!);
        var isOnRoad = !isEventLevel && !EpisodeData._isSpecialEpisode;
        // The road has a canvas of its own, which can be zoomed without the buttons above it.
        content.SetParent(isOnRoad ? canvas.Parent : canvas, false);
        content.SiblingIndex = 0;
        content.SetActive(true);
        if (!isOnRoad)
        {
            content.LocalPosition = default;
            content.LocalAngle = 0;
            SetContentWidth();
        }

        _container_episodeLevel = content.Find(EpisodeData._isSpecialEpisode ? "Episode-Level-Data"
            : isEventLevel ? "container/Episode-Level-Data"
            : "EpisodeContainer/LevelContainer");
        // An event that marks itself as a theme still brings its own ground.
        if (_container_episodeLevel == null) _container_episodeLevel = content.Find("container/Episode-Level-Data");
        if (_container_episodeLevel == null) return true;
        _movingObject = _container_episodeLevel.Find("MovingObject") is { } frame ? frame.Get<EpisodeScreenFrameMove>() : null;
        if (UserProfile.RunningEvent != UserProfile.CurrentTheme) _container_episodeLevel.ShowPart("Treasure_Box_Animation", false);
        return true;
    }

    /// <summary>A long upright window has no room for the sides of the ten levels. A wide one would show what lies beyond them.</summary>
    private void SetContentWidth()
    {
        var content = _container_episodeContent!;
        var isNarrow = content.Name == TenLevelContent && !OrientationDetector.IsLandscape && OrientationDetector.instance.isExtraTallResolutionDetected == 2;
        content.LocalScale = new Vector3(isNarrow ? NarrowTen : 1, 1, 1);
    }

    private SceneObject? LevelButton(int level) => _container_episodeLevel == null ? null : _container_episodeLevel.Find($"Level-{level}");

    // ---- Places on it ----

    /// <summary>Moves the pivot of the ground to a point without moving the ground: it is scaled around it.</summary>
    public void SetPivotAndRelativePosition(Vector2 Position)
    {
        if (_container_episodeContent is not { Rect: { } rect } || _container_episodeContent.Get<Canvas>() != null) return;
        var size = rect.Size * new Vector2(_container_episodeContent.LocalScale.X, _container_episodeContent.LocalScale.Y);
        var pivot = (Position - rect.AnchoredPosition) / size + rect.Pivot;
        var isBoth = ScreenTest.instance.isPhone || OrientationDetector.IsLandscape;
        rect.Pivot = isBoth ? pivot : rect.Pivot with { X = pivot.X };
        rect.AnchoredPosition = isBoth ? Position : rect.AnchoredPosition with { X = Position.X };
    }

    public void OnFirstLaunch()
    {
        const int shownLevel = 9;
        if (!EpisodeData._isSpecialEpisode) RestartTweens("EPI-0");
        if (LevelButton(shownLevel) is not { } button) return;
        var point = PutPositionObject(button);
        if (!isEventLevel && point != null) SetPivotAndRelativePosition(point.AnchoredPosition);
    }

    /// <summary>Marks the place of a button in the units of the screen.</summary>
    private SceneObject? PutPositionObject(SceneObject button)
    {
        if (Object.Find("SafeArea/positionObject") is not { } point) return null;
        point.Position = button.Position with { Z = 0 };
        return point;
    }

    /// <summary>A theme's ground glides to its middle, but not beyond its edges.</summary>
    private void SlideThemeHome()
    {
        if (_container_episodeContent == null) return;
        var content = _container_episodeContent;
        var view = content.Get<ScrollView>();
        var from = content.Position;
        var isUpright = !ScreenTest.instance.isPhone && !OrientationDetector.IsLandscape;
        content.DoValue(0, 1, 0.2f, share =>
        {
            var place = Vector3.Lerp(from, Vector3.Zero, share);
            var normal = view == null ? new Vector2(0.5f) : view.NormalizedPosition;
            var keepsX = normal.X is < 0 or > 1;
            var keepsY = normal.Y is < 0 or > 1 || isUpright;
            content.Position = new Vector3(keepsX ? content.Position.X : place.X, keepsY ? content.Position.Y : place.Y, content.Position.Z);
        });
    }
}
