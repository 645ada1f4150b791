/*
 * Drives the game's layout by resizing the stage's view, running the stage for a moment and
 * comparing what OrientationDetector reports with an expected list. The constructor hooks that
 * list to the detector's event and adds a WindowShapeWatcher before a test body begins. A resize
 * alone reports nothing yet, which is why Turn also runs the stage. Start and settling come first,
 * then canvas sizes, then soft and hard locks, and last the components that give a part its values
 * for each layout.
 */
using System.Numerics;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Shell;

/// <summary>
/// The two layouts of the game, upright and wide. Which one is used follows the window's shape, unless something has
/// locked it.
/// </summary>
public sealed class OrientationTests : StageTest
{
    private const Orientation Upright = Orientation.Portrait,
        Wide = Orientation.Landscape;

    /// <summary>The layouts of which the game was told.</summary>
    private readonly List<Orientation> changes = [];

    /// <summary>
    /// The test framework makes a new instance for each test case, so the list is empty when a test
    /// begins, and it is hooked up before the first resize.
    /// </summary>
    public OrientationTests()
    {
        OrientationDetector.OnOrientationChanged += changes.Add;
        new SceneObject("watch").Add<WindowShapeWatcher>();
    }

    private static OrientationDetector Layout => OrientationDetector.Instance;

    /// <summary>
    /// Gives the window a new shape and 0.2 seconds of stage time to settle. Tests that need the
    /// moment before that call Resize themselves.
    /// </summary>
    private void Turn(int width, int height)
    {
        Stage.View.Resize(width, height);
        Stage.Run(0.2f);
    }

    /// <summary>
    /// A square window counts as upright. The tallness comes from the long side divided by the
    /// short one, in both layouts: 1800 / 1000 = 1.8 is still normal, 1.9 is tall, and 2000 / 1000
    /// = 2 is extra tall.
    /// </summary>
    [Theory]
    [InlineData(640, 1136, Upright, Tallness.Normal)]
    [InlineData(1136, 640, Wide, Tallness.Normal)]
    [InlineData(800, 800, Upright, Tallness.Normal)]
    [InlineData(1000, 1800, Upright, Tallness.Normal)]
    [InlineData(1000, 1900, Upright, Tallness.Tall)]
    [InlineData(2000, 1000, Wide, Tallness.ExtraTall)]
    public void The_window_decides_at_the_start(int width, int height, Orientation orientation, Tallness shape)
    {
        Stage.View.Resize(width, height);
        Assert.Equal(orientation, Layout.CurrentOrientation);
        Assert.Equal(shape, DeviceScreen.Tallness);
        Assert.Empty(changes);
    }

    [Fact]
    public void The_layout_follows_the_window_once_it_has_settled()
    {
        Assert.Equal(Upright, Layout.CurrentOrientation);
        Stage.View.Resize(900, 800);
        Stage.View.Resize(1136, 640);
        Assert.Empty(changes);

        // The window keeps its new shape for a moment.
        Turn(1137, 640);
        // Still wide, so this second turn adds no entry: the list holds changes of layout, not of
        // size.
        Turn(1200, 640);
        Assert.Equal([Wide], changes);
    }

    [Fact]
    public void A_device_that_is_always_upright_has_one_layout()
    {
        DeviceScreen.IsAlwaysUpright = true;
        Turn(1136, 640);
        Layout.FollowWindowThoughLocked();
        // The one entry is upright although the window is wide by now, even when the detector is
        // told to follow it.
        Assert.Equal([Upright], changes);
    }

    /// <summary>The canvas, in whose units screens are drawn, is as large as any screen needs in each window.</summary>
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
        var size = canvas.Object.Rect!.Size;
        // The canvas keeps the window's shape, so one side follows from the other: at a height of
        // 800, a window of 5120 by 1440 gives 800 * 5120 / 1440 = 2844.4, which is rounded to
        // 2844.
        Assert.Equal((canvasWidth, canvasHeight), ((int)MathF.Round(size.X), (int)MathF.Round(size.Y)));
    }

    /// <summary>In the main scene the layout is decided after the canvas has been shown.</summary>
    [Fact]
    public void The_main_scene_fits_a_wide_window_also_without_the_loader()
    {
        Stage.View.Resize(1136, 640);
        GameStart.OpenScene(GameStart.MainScene);
        Stage.Run(0.1f);
        // 1429 is itself a rounded width, hence the tolerance of half a unit.
        Assert.Equal(1429, Stage.Find("MainScene/Canvas")!.Rect!.Size.X, 0.5f);
    }

    [Theory]
    // Wide screens need a width of 1130, and upright ones a height of 1136. The window's new shape gives the rest.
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

        // Taken before the lock, to be compared once the window has its first shape again.
        var usual = canvas.Object.Rect!.Size;
        Layout.LockOrientation(isHard: true);
        Turn(newWidth, newHeight);
        var size = canvas.Object.Rect.Size;
        // In the first case the width of 1130 sets the height: 1130 * 1136 / 640 = 2005.75, so
        // 2006. In the second the height of 1136 sets the width: 1136 * 1280 / 500 = 2908.2, so
        // 2908.
        Assert.Equal((canvasWidth, canvasHeight), ((int)MathF.Round(size.X), (int)MathF.Round(size.Y)));

        // The lock still holds here, so the canvas has to find its usual size from the window's
        // shape alone.
        Turn(width, height);
        Assert.Equal(usual, canvas.Object.Rect.Size);
    }

    [Fact]
    public void A_soft_unlock_never_lifts_a_hard_lock()
    {
        Layout.LockOrientation(isHard: true);
        // A soft lock on top of a hard one does not weaken it, so the unforced unlock below
        // changes nothing.
        Layout.LockOrientation(isHard: false);
        Layout.UnlockOrientation(isForced: false);
        Turn(1136, 640);
        Assert.Empty(changes);

        // The window was turned meanwhile.
        Layout.UnlockOrientation(isForced: true);
        // No further resize is needed: the turn made under the lock takes effect once the lock is
        // gone.
        Stage.Run(0.2f);
        Assert.Equal([Wide], changes);

        // This is reported at once, without running the stage, and leaves a hard lock behind.
        Layout.LockUpright();
        Assert.Equal([Wide, Upright], changes);
        Assert.True(Layout.IsHardLocked);

        // The board screen asks for the layout that fits, locked or not.
        ScreenStack.Instance.PushScreen(new SceneObject("GamePlay").Add<LevelScreen>().Object);
        Assert.Equal([Wide, Upright, Wide], changes);
    }

    [Fact]
    public void A_banner_keeps_the_window_upright_until_the_player_has_paid()
    {
        Turn(1136, 640);
        // Wide is where this test starts from; the lists below have no entry for it.
        Assert.Equal(Wide, Layout.CurrentOrientation);
        BannerLoader.Instance.SimulateLoaded();
        // While the banner counts, even a forced unlock leaves the hard lock in place, and the
        // soft lock after it does not replace it.
        Layout.UnlockOrientation(isForced: true);
        Layout.LockOrientation(isHard: false);
        Assert.Equal([Upright], changes);
        Assert.True(Layout.IsHardLocked);

        // With this setting, the same forced unlock lets the layout follow the window again.
        Settings.SetInt("removeAds", 1);
        Layout.UnlockOrientation(isForced: true);
        Stage.Run(0.2f);
        Assert.Equal([Upright, Wide], changes);
    }

    [Fact]
    public void Parts_have_the_values_that_their_template_gives_for_each_layout()
    {
        var above = new SceneObject("above");
        above.GetOrAddRect().SetSize(new Vector2(400));

        var popup = MakePart("popup").Add<OrientedWindow>();
        popup.SetsScale = true;
        popup.LandscapeScale = new Vector3(2);
        popup.PortraitScale = new Vector3(0.5f);

        var size = MakePart("size").Add<OrientedSize>();
        size.LandscapeSize = new Vector2(70, 7);
        size.PortraitSize = new Vector2(30, 3);

        var turned = MakePart("turned").Add<OrientedRotation>();
        turned.SetsRotation = true;
        // No rotation is given for the upright layout, where the part is expected to stay at 0.
        turned.LandscapeRotation = new Vector3(0, 0, 90);

        var held = MakePart("held").Add<OrientedPivot>();
        held.LandscapePivot = AnchorPreset.FullStretch;
        held.PortraitPivot = AnchorPreset.TopRight;

        var placed = MakePart("placed").Add<OrientedAnchoredPosition>();
        placed.LandscapeAnchoredPosition = new Vector2(9, 9);
        placed.PortraitAnchoredPosition = new Vector2(1, 1);

        // The parts were made inactive so that their values could be set first; showing them
        // applies the upright ones.
        foreach (var part in above.Children)
            part.SetActive(true);

        Assert.Equal(popup.PortraitScale, popup.Object.LocalScale);
        Assert.Equal(size.PortraitSize, size.Object.Rect!.SizeDelta);
        Assert.Equal(0, turned.Object.LocalAngle);
        // The top right preset puts both the anchor and the pivot at (1, 1), while the full
        // stretch below spans the anchors from (0, 0) to (1, 1).
        Assert.Equal((Vector2.One, Vector2.One), (held.Object.Rect!.AnchorMin, held.Object.Rect.Pivot));
        Assert.Equal(placed.PortraitAnchoredPosition, placed.Object.AnchoredPosition);

        Turn(1136, 640);
        Assert.Equal(popup.LandscapeScale, popup.Object.LocalScale);
        Assert.Equal(90, turned.Object.LocalAngle);
        Assert.Equal((Vector2.Zero, Vector2.One), (held.Object.Rect.AnchorMin, held.Object.Rect.AnchorMax));
        Assert.Equal(placed.LandscapeAnchoredPosition, placed.Object.AnchoredPosition);

        // The size follows later, with the layout that holds then.
        Assert.Equal(size.PortraitSize, size.Object.Rect.SizeDelta);
        Stage.Run(0.5f);
        Assert.Equal(size.LandscapeSize, size.Object.Rect.SizeDelta);

        // A part that is shown in a wide window is wide at once.
        popup.Object.LocalScale = Vector3.One;
        popup.Object.SetActive(false);
        popup.Object.SetActive(true);
        Assert.Equal(popup.LandscapeScale, popup.Object.LocalScale);

        SceneObject MakePart(string name)
        {
            var part = new SceneObject(name, above);
            part.GetOrAddRect();
            part.SetActive(false);
            return part;
        }
    }

    /// <summary>
    /// Each number serves as both coordinates of a place, so the position shows which of the three
    /// was taken.
    /// </summary>
    private const int UsualPlace = 1,
        TallPlace = 2,
        SquarePlace = 3;

    /// <summary>
    /// Height divided by width chooses the place: 1.95 takes the tall one, 1.7 the usual one and
    /// 1.6 the square one.
    /// </summary>
    [Theory]
    [InlineData(1000, 1950, TallPlace)]
    [InlineData(1000, 1700, UsualPlace)]
    [InlineData(1000, 1600, SquarePlace)]
    public void Long_and_square_windows_have_places_of_their_own(int width, int height, int place)
    {
        Stage.View.Resize(width, height);
        var part = new SceneObject("part");
        part.GetOrAddRect();
        part.SetActive(false);
        var adapter = part.Add<OrientedPosition>();
        adapter.SetsPosition = adapter.SetsPositionExtraTall = adapter.SetsPositionSquare = true;
        adapter.PortraitPosition = new(UsualPlace);
        adapter.PortraitPositionExtraTall = new(TallPlace);
        adapter.PortraitPositionSquare = new(SquarePlace);
        part.SetActive(true);
        Assert.Equal(new Vector2(place), part.AnchoredPosition);
    }

    [Fact]
    public void Offsets_grow_with_a_wide_window()
    {
        // Templates are drawn for a width of 1136. In this window it is 2524.
        const float growth = 2524 / 1136f;
        Stage.View.Resize(2400, 1080);
        var above = new SceneObject("above");
        above.GetOrAddRect().SetSize(new Vector2(1000));

        var part = new SceneObject("part", above);
        part.GetOrAddRect().AnchorMin = Vector2.Zero;
        part.Rect!.AnchorMax = Vector2.One;
        part.Rect.OffsetMin = new Vector2(10);
        part.Rect.OffsetMax = new Vector2(-20);
        part.Add<OrientedOffsets>();
        Stage.Run(0.1f);
        Assert.Equal(growth, part.LocalScale.X, 3);
        // The offset grows as well as the scale and keeps its sign: -20 becomes about -44.44.
        Assert.Equal(-20 * growth, part.Rect.OffsetMax.X, 2);
    }
}
