using System.Numerics;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Shell;

public sealed class OrientationTests : StageTest
{
    private const int Upright = OrientationDetector.Portrait,
        Wide = OrientationDetector.LandscapeLeft;

    private readonly List<int> told = [];

    public OrientationTests()
    {
        OrientationDetector.OnOrientationChanged += told.Add;
        new SceneObject("watch").Add<WindowShapeWatcher>();
    }

    private static OrientationDetector Layout => OrientationDetector.Instance;

    private void Turn(int width, int height)
    {
        Stage.View.Resize(width, height);
        Stage.Run(0.2f);
    }

    [Theory]
    [InlineData(640, 1136, Upright, 0)]
    [InlineData(1136, 640, Wide, 0)]
    [InlineData(800, 800, Upright, 0)]
    [InlineData(1000, 1800, Upright, 0)]
    [InlineData(1000, 1900, Upright, 1)]
    [InlineData(2000, 1000, Wide, 2)]
    public void The_window_decides_at_the_start(int width, int height, int orientation, int shape)
    {
        Stage.View.Resize(width, height);
        Assert.Equal((orientation, shape), (Layout.CurrentOrientation, Layout.Tallness));
        Assert.Empty(told);
    }

    [Fact]
    public void The_layout_follows_the_window_once_it_has_settled()
    {
        Assert.Equal(Upright, Layout.CurrentOrientation);
        Stage.View.Resize(900, 800);
        Stage.View.Resize(1136, 640);
        Assert.Empty(told);
        Turn(1137, 640);
        Turn(1200, 640);
        Assert.Equal([Wide], told);
    }

    [Theory]
    [InlineData(640, 1136, 640, 1136)]
    [InlineData(640, 1500, 640, 1500)]
    [InlineData(900, 1136, 900, 1136)]
    [InlineData(1136, 640, 1429, 805)]
    [InlineData(5120, 1440, 2844, 800)]
    public void Every_window_shows_what_screens_are_drawn_for(int width, int height, int canvasWidth, int canvasHeight)
    {
        var canvas = new SceneObject("canvas").Add<Canvas>();
        canvas.Object.Add<CanvasScaleHandler>();
        Stage.Step();
        Turn(width, height);
        Assert.Equal(
            (canvasWidth, canvasHeight),
            ((int)MathF.Round(canvas.Object.Rect!.Size.X), (int)MathF.Round(canvas.Object.Rect.Size.Y))
        );
    }

    /// <summary>There the layout is decided after the canvas has been shown.</summary>
    [Fact]
    public void The_main_scene_fits_a_wide_window_also_without_the_loader()
    {
        Stage.View.Resize(1136, 640);
        GameStart.OpenScene(GameStart.MainScene);
        Stage.Run(0.1f);
        Assert.Equal(1429, Stage.Find("MainScene/Canvas")!.Rect!.Size.X, 0.5f);
    }

    [Theory]
    [InlineData(1136, 640, 640, 1136, 1130, 2006)]
    [InlineData(640, 1136, 1280, 500, 2908, 1136)]
    public void A_screen_that_may_not_turn_with_its_window_is_seen_whole(
        int width,
        int height,
        int newWidth,
        int newHeight,
        int canvasWidth,
        int canvasHeight
    )
    {
        var canvas = new SceneObject("canvas").Add<Canvas>();
        canvas.Object.Add<CanvasScaleHandler>();
        Stage.Step();
        Turn(width, height);
        var usual = canvas.Object.Rect!.Size;
        Layout.LockOrientation(true);
        Turn(newWidth, newHeight);
        Assert.Equal(
            (canvasWidth, canvasHeight),
            ((int)MathF.Round(canvas.Object.Rect.Size.X), (int)MathF.Round(canvas.Object.Rect.Size.Y))
        );
        Turn(width, height);
        Assert.Equal(usual, canvas.Object.Rect.Size);
    }

    [Fact]
    public void A_soft_unlock_never_lifts_a_hard_lock()
    {
        Layout.LockOrientation(true);
        Layout.LockOrientation(false);
        Layout.UnlockOrientation(false);
        Turn(1136, 640);
        Assert.Empty(told);
        Layout.UnlockOrientation(true);
        Stage.Run(0.2f);
        // It was turned meanwhile.
        Assert.Equal([Wide], told);

        Layout.LockUpright();
        Assert.Equal([Wide, Upright], told);
        Assert.True(Layout.IsHardLocked);
        // The board screen asks for the layout that fits, locked or not.
        ScreenStack.Instance.PushScreen(new SceneObject("GamePlay").Add<LevelScreen>().Object);
        Assert.Equal([Wide, Upright, Wide], told);
    }

    [Fact]
    public void A_banner_keeps_the_window_upright_until_it_is_paid_away()
    {
        Turn(1136, 640);
        Assert.Equal(Wide, Layout.CurrentOrientation);
        AdMobBanner.Instance.NoteLoaded();
        Layout.UnlockOrientation(true);
        Layout.LockOrientation(false);
        Assert.Equal([Upright], told);
        Assert.True(Layout.IsHardLocked);
        Settings.SetInt("removeAds", 1);
        Layout.UnlockOrientation(true);
        Stage.Run(0.2f);
        Assert.Equal([Upright, Wide], told);
    }

    [Fact]
    public void Leaving_and_coming_back_are_told_in_turns()
    {
        var pauses = new List<bool>();
        OrientationDetector.OnAppPauseChanged += pauses.Add;
        Layout.CheckOrientation();
        Stage.SetFocus(false);
        Stage.SetFocus(false);
        DeviceScreen.IsAutoRotationOn = false;
        DeviceScreen.DefaultOrientation = "landscape";
        Stage.SetFocus(true);
        Assert.Equal([true, false], pauses);
        Assert.Empty(told);
        Stage.Run(0.25f);
        Assert.Equal([Wide], told);
        Assert.True(Layout.IsOrientationLocked);
    }

    [Fact]
    public void Adapters_have_the_values_of_the_layout()
    {
        var above = new SceneObject("above");
        above.AddRect().SetSize(new Vector2(400));
        SceneObject Part(string name)
        {
            var part = new SceneObject(name, above);
            part.AddRect();
            part.SetActive(false);
            return part;
        }

        var popup = Part("popup").Add<OrientedWindow>();
        (popup.SetsScale, popup.LandscapeScale, popup.PortraitScale) = (true, new Vector3(2), new Vector3(0.5f));
        var size = Part("size").Add<OrientedSize>();
        (size.LandscapeSize, size.PortraitSize) = (new Vector2(70, 7), new Vector2(30, 3));
        var turned = Part("turned").Add<OrientedRotation>();
        (turned.SetsRotation, turned.LandscapeRotation) = (true, new Vector3(0, 0, 90));
        var held = Part("held").Add<OrientedPivot>();
        (held.LandscapePivot, held.PortraitPivot) = (AnchorPreset.FullStretch, AnchorPreset.TopRight);
        var placed = Part("placed").Add<OrientedAnchoredPosition>();
        (placed.LandscapeAnchoredPosition, placed.PortraitAnchoredPosition) = (new Vector2(9, 9), new Vector2(1, 1));
        foreach (var part in above.Children)
            part.SetActive(true);
        Assert.Equal(
            (new Vector3(0.5f), new Vector2(30, 3), 0f),
            (popup.Object.LocalScale, size.Object.Rect!.SizeDelta, turned.Object.LocalAngle)
        );
        Assert.Equal((Vector2.One, Vector2.One), (held.Object.Rect!.AnchorMin, held.Object.Rect.Pivot));
        Assert.Equal(Vector2.One, placed.Object.AnchoredPosition);

        Turn(1136, 640);
        Assert.Equal((new Vector3(2), 90f), (popup.Object.LocalScale, turned.Object.LocalAngle));
        Assert.Equal((Vector2.Zero, Vector2.One), (held.Object.Rect.AnchorMin, held.Object.Rect.AnchorMax));
        Assert.Equal(new Vector2(9), placed.Object.AnchoredPosition);
        // The size follows later, with the layout that holds then.
        Assert.Equal(new Vector2(30, 3), size.Object.Rect.SizeDelta);
        Stage.Run(0.5f);
        Assert.Equal(new Vector2(70, 7), size.Object.Rect.SizeDelta);

        // Shown in a wide window: wide at once.
        popup.Object.LocalScale = Vector3.One;
        popup.Object.SetActive(false);
        popup.Object.SetActive(true);
        Assert.Equal(new Vector3(2), popup.Object.LocalScale);
    }

    [Theory]
    [InlineData(1000, 1950, 2)]
    [InlineData(1000, 1700, 1)]
    [InlineData(1000, 1600, 3)]
    public void Long_and_square_windows_have_places_of_their_own(int width, int height, int place)
    {
        Stage.View.Resize(width, height);
        var part = new SceneObject("part");
        part.AddRect();
        part.SetActive(false);
        var adapter = part.Add<OrientedPosition>();
        adapter.SetsPosition = adapter.SetsPositionExtraTall = adapter.SetsPositionSquare = true;
        (adapter.PortraitPosition, adapter.PortraitPositionExtraTall, adapter.PortraitPositionSquare) = (
            new(1),
            new(2),
            new(3)
        );
        part.SetActive(true);
        Assert.Equal(new Vector2(place), part.AnchoredPosition);
    }

    [Fact]
    public void Offsets_grow_with_a_wide_window()
    {
        Stage.View.Resize(2400, 1080);
        var part = new SceneObject("part", Sized());
        part.AddRect().AnchorMin = Vector2.Zero;
        part.Rect!.AnchorMax = Vector2.One;
        (part.Rect.OffsetMin, part.Rect.OffsetMax) = (new Vector2(10), new Vector2(-20));
        part.Add<OrientedOffsets>();
        Stage.Run(0.1f);
        Assert.Equal(2524 / 1136f, part.LocalScale.X, 3);
        Assert.Equal(-20 * 2524 / 1136f, part.Rect.OffsetMax.X, 2);

        static SceneObject Sized()
        {
            var above = new SceneObject("above");
            above.AddRect().SetSize(new Vector2(1000));
            return above;
        }
    }
}
