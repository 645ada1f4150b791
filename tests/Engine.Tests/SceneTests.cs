/*
 * Checks the life of objects and components, and what the stage does in a frame, mostly through a
 * shared list of steps. Reporter notes each of its hooks there, and small components with one odd
 * behaviour each disturb the usual course. Tests build a tree by hand, change it or run frames,
 * and compare the list. Waking, hiding and equality with null take effect within the call, while
 * starting and the last steps of a destroyed object wait for a frame. The remaining tests check
 * places, rectangles, focus and drawing order by their numbers.
 */
using System.Numerics;
using Xunit;

namespace Pelloria.Engine.Tests;

/// <summary>
/// Objects, their components and their tree: in which order they wake, act, are drawn and go, and what is left of them
/// then.
/// </summary>
public sealed class SceneTests : StageTest
{
    /// <summary>What has happened, in its order.</summary>
    private static readonly List<string> Steps = [];

    /// <summary>
    /// The test framework makes a new instance for each test, so this empties the static list
    /// before every one of them.
    /// </summary>
    public SceneTests() => Steps.Clear();

    private sealed class Reporter : Component
    {
        public string Field { get; set; } = "unset";

        protected override void OnCreate() => Steps.Add("created " + Object.Name);

        protected override void OnEnable() => Steps.Add("enabled " + Object.Name);

        /// <summary>
        /// Notes the field and not the name, to show which value was set by the time of the start.
        /// </summary>
        protected override void OnStart() => Steps.Add("started " + Field);

        protected internal override void OnFrame() => Steps.Add("frame");

        protected override void OnDisable() => Steps.Add("disabled " + Object.Name);

        protected override void OnDestroy() => Steps.Add("destroyed " + Object.Name);

        protected internal override void OnPause(bool paused) => Steps.Add(paused ? "paused" : "resumed");
    }

    [Fact]
    public void An_opener_can_set_fields_between_showing_and_the_first_frame()
    {
        var screen = new SceneObject("screen");
        screen.SetActive(false);
        // A component added to a hidden object does not wake yet. Showing the object wakes it
        // within the call, but its start waits for the first frame, which leaves the opener time
        // to set fields.
        var reporter = screen.Add<Reporter>();
        Assert.Empty(Steps);
        screen.SetActive(true);
        Assert.Equal(["created screen", "enabled screen"], Steps);
        reporter.Field = "set by the opener";
        Stage.Step();
        screen.SetActive(false);
        screen.SetActive(true);
        Stage.Step();
        // Hiding and showing again repeats only the enabling. Creation and start happen once.
        Assert.Equal(
            [
                "created screen",
                "enabled screen",
                "started set by the opener",
                "frame",
                "disabled screen",
                "enabled screen",
                "frame",
            ],
            Steps
        );
    }

    private sealed class Everything : LayoutPart
    {
        /// <summary>
        /// Keeps the note and the destruction to the first frame, as "doomed" can't be found a
        /// second time.
        /// </summary>
        private bool told;

        protected override void OnStart() => Steps.Add("first frame");

        protected internal override void OnFrame()
        {
            if (told)
                return;
            told = true;
            Steps.Add("per frame");
            // The object is doomed in the middle of the frame, but its last steps come after
            // everything else in it.
            EngineObject.Destroy(Object.Require("doomed"));
        }

        protected override void OnDestroy() => Steps.Add("destroyed");

        protected override void Arrange() => Steps.Add("layout");

        protected override void AddToStateHash(ref HashCode state) { }

        public void Later() => Steps.Add("delayed call");

        /// <summary>
        /// Both waits end in the same frame, at two different points of it.
        /// </summary>
        public IEnumerator<Wait> Work()
        {
            yield return Wait.Frame;
            Steps.Add("routine");
            yield return Wait.EndOfFrame;
            Steps.Add("end of frame");
        }
    }

    [Fact]
    public void The_steps_of_a_frame_have_one_order()
    {
        var thing = new SceneObject("thing");
        thing.GetOrAddRect();
        // Added before Everything, so in the order below it also starts and acts first.
        new SceneObject("doomed", thing).Add<Reporter>();
        var all = thing.Add<Everything>();
        Touches.Down += _ => Steps.Add("input");
        thing.DoMove(Vector3.One, 0).OnComplete(() => Steps.Add("tween"));
        // With a delay of 0, like the move of no length above, this falls due in the one frame
        // that is run. The steps noted while setting up are cleared before it.
        all.CallLater(nameof(Everything.Later), 0);
        all.StartRoutine(all.Work());
        Stage.Service<InputService>().Press(1, Vector2.One);
        Steps.Clear();
        Stage.Step();
        Assert.Equal(
            [
                "started unset",
                "first frame",
                "input",
                "frame",
                "per frame",
                "delayed call",
                "routine",
                "tween",
                "layout",
                "end of frame",
                "disabled doomed",
                "destroyed doomed",
            ],
            Steps
        );
    }

    [Fact]
    public void Every_object_equals_null_when_the_stage_has_ended_and_none_is_hidden_before()
    {
        var shown = new SceneObject("shown");
        var reporter = shown.Add<Reporter>();
        var hidden = new SceneObject("hidden", shown);
        hidden.SetActive(false);
        var sleeper = hidden.Add<Reporter>();
        Steps.Clear();
        Stage.Dispose();
        // Uses the operator of the engine's objects, which treats a destroyed one as null.
        // Assert.Null would look at the reference, which is still there.
        Assert.True(shown == null && reporter == null && hidden == null && sleeper == null);
        // Ending the stage calls neither OnDisable nor OnDestroy.
        Assert.Empty(Steps);
    }

    [Fact]
    public void A_destroyed_object_equals_null_at_once_and_a_new_one_takes_its_name()
    {
        var board = new SceneObject("board");
        var old = new SceneObject("egg", board) { Tag = "3" };
        var part = new SceneObject("shell", old);
        var reporter = old.Add<Reporter>();
        List<SceneObject> list = [old];
        EngineObject.Destroy(old);

        // No frame has run, yet the object, its component and its child all count as gone, also
        // through a reference in a list.
        Assert.True(old == null && reporter == null && list[0] == null && part == null);
        Assert.Null(board.Find("egg"));
        Assert.Null(Stage.Find("egg"));
        Assert.Empty(Stage.FindAll<Reporter>());

        // What still holds it can read it.
        Assert.Equal("3", old!.Tag);
        Assert.Same(part, old.Find("shell"));
        // The name is free at once, although the old object has not had its last steps yet.
        var next = new SceneObject("egg", board);
        Assert.Same(next, board.Find("egg"));
        Assert.DoesNotContain("destroyed egg", Steps);
        Stage.Step();
        Assert.Equal(["disabled egg", "destroyed egg"], Steps.TakeLast(2));
    }

    [Fact]
    public void Children_can_be_destroyed_while_they_are_walked()
    {
        var board = new SceneObject("board");
        for (var i = 0; i < 5; i++)
            _ = new SceneObject("sweet", board);
        // Each destroyed child leaves the list at once, while the loop is still walking it. A
        // plain list would throw here, so Children must bear changes during a walk.
        foreach (var child in board.Children)
            EngineObject.Destroy(child);
        Assert.Empty(board.Children);
    }

    [Fact]
    public void A_single_component_can_go_while_its_object_stays()
    {
        var thing = new SceneObject("thing");
        var reporter = thing.Add<Reporter>();
        // The delay goes on while the object is hidden and shown again: the component is still
        // there after 0.05 seconds and gone after 0.1.
        EngineObject.Destroy(reporter, 0.1f);
        thing.SetActive(false);
        thing.SetActive(true);
        Stage.Run(0.05f);
        Assert.NotNull(thing.Get<Reporter>());
        Stage.Run(0.05f);
        Assert.Null(thing.Get<Reporter>());
        Assert.Equal(["disabled thing", "destroyed thing"], Steps.TakeLast(2));
        Assert.True(thing != null);
    }

    private sealed class Unpacker : Component
    {
        protected override void OnCreate()
        {
            // Changes both lists that waking walks through: the children of the object and, with
            // the next line, its components.
            Object.Require("moved").SetParent(null);
            EngineObject.Destroy(this);
        }
    }

    /// <summary>The engine has such a method, too, which would destroy the component.</summary>
    private sealed class Toast : Component
    {
        internal bool IsRemoved { get; private set; }

        private new void Remove() => IsRemoved = true;
    }

    [Fact]
    public void A_call_by_name_means_the_method_of_the_game_whatever_its_argument()
    {
        var toast = new SceneObject("toast").Add<Toast>();
        // The method takes no argument, but is called all the same. Had the engine's own Remove
        // been meant, the component would no longer be active.
        toast.Object.Call("Remove", 5);
        Assert.True(toast.IsRemoved && toast.IsActiveAndEnabled);
    }

    [Fact]
    public void Everything_wakes_though_a_first_step_removes_its_component_and_moves_a_child_away()
    {
        var box = new SceneObject("box");
        box.SetActive(false);
        // Added first, so it wakes before the reporter beside it.
        box.Add<Unpacker>();
        box.Add<Reporter>();
        new SceneObject("moved", box).Add<Reporter>();
        box.SetActive(true);
        // "moved" comes first because its new place is not hidden, so it wakes inside the
        // SetParent call, before the walk gets to the reporter of the box.
        Assert.Equal(["created moved", "enabled moved", "created box", "enabled box"], Steps);
    }

    private sealed class Returner : Component
    {
        /// <summary>
        /// Shows the object again while it is still being hidden.
        /// </summary>
        protected override void OnDisable() => Object.SetActive(true);
    }

    [Fact]
    public void An_object_shown_again_by_a_last_step_is_whole()
    {
        var thing = new SceneObject("thing");
        var reporter = thing.Add<Reporter>();
        thing.Add<Returner>();
        var below = new SceneObject("below", thing).Add<Reporter>();
        // The reporter was added before the Returner, and "below" is further down the tree.
        // Wherever the hiding had got to when it was turned back, all of them must be active in
        // the end.
        thing.SetActive(false);
        Assert.True(
            thing.ActiveInTree && reporter.IsActiveAndEnabled && below.Object.ActiveInTree && below.IsActiveAndEnabled
        );
    }

    [Fact]
    public void A_failing_listener_of_the_window_size_stops_nobody()
    {
        // A plain event call would end at the first listener that throws. Here the second one
        // still hears of the size, and the exception comes out of the next step.
        Stage.View.Resized += () => throw new InvalidOperationException("broken");
        Stage.View.Resized += () => Steps.Add("heard");
        Stage.View.Resize(300, 300);
        Assert.Equal(["heard"], Steps);
        Assert.Throws<InvalidOperationException>(() => Stage.Step());
    }

    [Fact]
    public void World_place_survives_a_new_parent_when_asked()
    {
        var scaled = new SceneObject("scaled")
        {
            LocalPosition = new Vector3(2, 0, -1),
            LocalScale = new Vector3(2),
            LocalAngle = 90,
        };
        var thing = new SceneObject("thing") { Position = new Vector3(2, 4, 3) };
        thing.SetParent(scaled);
        Near(new Vector3(2, 4, 3), thing.Position);
        // The offset from the parent is (0, 4, 4). Turned back by 90 degrees it is (4, 0, 4), and
        // divided by the scale of 2 it is (2, 0, 2).
        Near(new Vector3(2, 0, 2), thing.LocalPosition);
        // 0 - 90 = -90, which is given as 270.
        Assert.Equal(270, thing.LocalAngle, 3);
        Near(new Vector3(0.5f), thing.LocalScale);
        // Back at the root with its world place kept, the local position is (2, 4, 3) again. The
        // next call keeps those local numbers instead, so the object moves in the world.
        thing.SetParent(null);
        thing.SetParent(scaled, keepWorldTransform: false);
        Near(new Vector3(2, 4, 3), thing.LocalPosition);
    }

    [Fact]
    public void Rectangles_follow_their_anchors_at_once()
    {
        var canvas = new SceneObject("canvas");
        canvas.GetOrAddRect().SizeDelta = new Vector2(640, 1136);
        var bar = new SceneObject("bar", canvas);
        var rect = bar.GetOrAddRect();
        // Both anchors lie on the upper edge, from the left corner to the right. SizeDelta is
        // added to the span between them: 640 - 40 = 600 wide and 0 + 100 high.
        rect.AnchorMin = new Vector2(0, 1);
        rect.AnchorMax = Vector2.One;
        rect.Pivot = new Vector2(0.5f, 1);
        rect.SizeDelta = new Vector2(-40, 100);
        rect.AnchoredPosition = new Vector2(0, -10);
        Assert.Equal(new Vector2(600, 100), rect.Size);
        // The middle of its upper edge hangs 10 below that of the canvas.
        Near(new Vector3(0, 1136 / 2 - 10, 0), bar.LocalPosition);
        canvas.Rect!.SizeDelta = new Vector2(800, 1000);
        // No frame is needed after the canvas changes: 800 - 40 = 760.
        Assert.Equal(new Vector2(760, 100), rect.Size);
        Near(new Vector3(0, 1000 / 2 - 10, 0), bar.LocalPosition);

        // Moved to the edge and 5 to the right, it hangs from there.
        bar.LocalPosition = new Vector3(5, 1000 / 2, 0);
        Assert.Equal(new Vector2(5, 0), rect.AnchoredPosition);
        // The left edge is at 5 - 760 / 2 = -375 and the left anchor at -400, which leaves 25. The
        // lower edge is 100 below the anchor.
        Assert.Equal(new Vector2(20 + 5, -100), rect.OffsetMin);
    }

    [Fact]
    public void Lost_focus_stops_the_loop_and_is_told_once()
    {
        new SceneObject("thing").Add<Reporter>();
        Stage.Step();
        Steps.Clear();
        Stage.SetFocus(false);
        Stage.SetFocus(false);
        var (game, real, date) = (Clock.GameTime, Clock.RealTime, Clock.UtcNow);
        Stage.Run(10);
        // Game time stands still while the focus is away, but real time and the date go on by the
        // full 10 seconds.
        Assert.Equal(game, Clock.GameTime);
        Assert.Equal(10, Clock.RealTime - real, 2);
        Assert.Equal(10, (Clock.UtcNow - date).TotalSeconds, 2);
        Stage.SetFocus(true);
        Assert.Equal(["paused", "resumed"], Steps);
    }

    [Fact]
    public void Drawing_order_is_layer_group_then_sorting_then_depth_then_tree()
    {
        const int upperLayer = 9;
        Stage.LayerRanks[upperLayer] = 1;
        // Made first and farthest away, but drawn last, because the rank of its layer counts
        // before anything else.
        Make("flight", layer: upperLayer, depth: 5);
        // A smaller depth is nearer and is drawn later, over the two at 0. Those two are equal in
        // everything and keep their order in the tree.
        Make("near", depth: -0.002f);
        Make("far");
        Make("far too");
        // Its sorting order of 1 outweighs its depth of 3, which alone would put it behind "far".
        Make("sorted", sorting: 1, depth: 3);
        // A view that is switched off is not collected at all.
        Make("hidden").Require<SpriteView>().Enabled = false;
        var list = new DrawList();
        list.Collect(Stage);
        Assert.Equal(
            ["far", "far too", "near", "sorted", "flight"],
            list.Items.ToArray().Select(i => i.Visual.Object.Name)
        );

        static SceneObject Make(string name, int layer = 8, int sorting = 0, float depth = 0)
        {
            var made = new SceneObject(name) { Layer = layer, LocalPosition = new Vector3(0, 0, depth) };
            made.Add<SpriteView>().SortingOrder = sorting;
            return made;
        }
    }

    /// <summary>
    /// Allows a distance of 0.001, as turning and scaling leave small rounding errors.
    /// </summary>
    private static void Near(Vector3 expected, Vector3 actual) =>
        Assert.True((expected - actual).Length() < 1e-3f, $"expected {expected}, got {actual}");
}
