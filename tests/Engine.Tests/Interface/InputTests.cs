/*
 * Checks how presses, moves, releases and the back key handed to the input service come out as
 * touch events, and which hit area a pixel finds. The constructor subscribes to the events and
 * writes each as a short text into one list, so a test can compare both their order and their
 * positions. Events are raised while the stage steps, not when the input is handed in.
 */
using System.Numerics;
using Xunit;

namespace Pelloria.Engine.Tests;

/// <summary>What the game hears of fingers, the mouse and the back key.</summary>
public sealed class InputTests : StageTest
{
    private readonly List<string> heard = [];
    private readonly InputService input;

    public InputTests()
    {
        input = Stage.Service<InputService>();
        // A move shows its previous and present X, a release the X where the press began and where
        // it ended.
        Touches.Down += touch => heard.Add($"down {touch.Position.X}");
        Touches.Moved += touch => heard.Add($"moved {touch.Previous.X}-{touch.Position.X}");
        Touches.Up += touch => heard.Add($"up {touch.Start.X}-{touch.Position.X}");
        Touches.BackPressed += () => heard.Add("back");
    }

    /// <summary>At the first press it destroys all of its kind.</summary>
    private sealed class Leaver : Component
    {
        public int Heard { get; private set; }

        /// <summary>
        /// Listening follows the enabled state, so destroying the object also ends it.
        /// </summary>
        protected override void OnEnable() => Touches.Down += OnDown;

        protected override void OnDisable() => Touches.Down -= OnDown;

        private void OnDown(Touch touch)
        {
            Heard++;
            // This includes the listener itself, while the event is still being raised.
            foreach (var other in Stage.Current.FindAll<Leaver>())
                Destroy(other.Object);
        }
    }

    private static Vector2 At(float x) => new(x, 5);

    [Fact]
    public void A_quick_tap_is_one_press_and_one_release_in_two_steps()
    {
        input.Press(InputService.Mouse, At(10));
        input.Move(InputService.Mouse, At(11));
        input.Move(InputService.Mouse, At(12));
        input.Release(InputService.Mouse, At(12));
        // Both moves merge into one from 10 to 12. The release waits for the next step, so that a
        // quick tap is seen as held for one step.
        Stage.Step();
        Assert.Equal(["down 10", "moved 10-12"], heard);
        Stage.Step();
        Assert.Equal("up 10-12", heard[^1]);
        Assert.Empty(Touches.Held);
    }

    [Theory]
    [InlineData(7, InputService.Mouse)]
    [InlineData(InputService.Mouse, 7)]
    public void A_finger_that_also_acts_as_a_mouse_is_one_press(int first, int second)
    {
        // Both pointers press the same place, and whichever comes first, the second adds no event.
        foreach (var pointer in new[] { first, second })
            input.Press(pointer, At(10));
        Stage.Step();
        foreach (var pointer in new[] { first, second })
            input.Release(pointer, At(10));
        Stage.Run(0.1f);
        Assert.Equal(["down 10", "up 10-10"], heard);
    }

    [Fact]
    public void Further_fingers_are_only_seen_while_allowed()
    {
        input.Press(1, At(10));
        input.Press(2, At(50));
        Stage.Step();
        Assert.Equal(["down 10", "down 50"], heard);
        input.Release(2, At(50));
        input.MultiTouch = false;
        // Finger 1 is still down, so this is a further finger and its press is dropped. The
        // release of finger 2 still arrives.
        input.Press(2, At(60));
        Stage.Run(0.1f);
        Assert.Equal(["up 50-50"], heard[2..]);
    }

    [Fact]
    public void Listeners_may_go_while_an_event_is_raised()
    {
        var first = new SceneObject("first").Add<Leaver>();
        var second = new SceneObject("second").Add<Leaver>();
        input.Press(1, At(10));
        Stage.Step();
        input.Release(1, At(10));
        input.Press(1, At(10));
        Stage.Run(0.1f);
        // The first listener destroys both, so the second misses even the press that was being
        // raised, and the later press reaches neither.
        Assert.Equal(1, first.Heard);
        Assert.Equal(0, second.Heard);
    }

    [Fact]
    public void Losing_the_focus_ends_what_is_held()
    {
        input.Press(1, At(10));
        Stage.Step();
        // This back key is still waiting when the focus goes, and it is dropped. The held finger
        // gets its release at its last position without being lifted.
        input.Back();
        Stage.SetFocus(false);
        Stage.Step();
        Stage.SetFocus(true);
        Stage.Step();
        Assert.Equal(["down 10", "up 10-10"], heard);
        input.Back();
        Stage.Step();
        Assert.Equal("back", heard[^1]);
    }

    [Fact]
    public void The_nearest_hit_area_of_the_asked_layers_answers_though_it_is_invisible()
    {
        // Layers are asked for as bits: layer 8 is the mask 256.
        const int layer = 8,
            otherLayer = 9,
            onlyLayer = 1 << layer;
        // A smaller depth is nearer, so "other" lies in front, then "near", then "far".
        var far = Make("far", layer, depth: 0);
        var near = Make("near", layer, depth: -0.001f);
        var other = Make("other", otherLayer, depth: -5);
        // All areas reach from 0.5 to 1.5 across and to 0.5 upwards: this is near their corner.
        var pixel = Stage.View.ToPixel(new Vector2(1.4f, 0.4f));
        // The mask leaves out "other", though it is the nearest.
        Assert.Same(near, HitArea.At(pixel, onlyLayer));
        Assert.Same(other, HitArea.At(pixel));
        near.Enabled = false;
        Assert.Same(far, HitArea.At(pixel, onlyLayer));
        far.Object.SetActive(false);
        Assert.Null(HitArea.At(pixel, onlyLayer));
        // Active again, so that the last check fails on the size alone.
        far.Object.SetActive(true);
        // Now the area ends at 1.3 across.
        far.Size = new Vector2(0.6f, 1);
        Assert.Null(HitArea.At(pixel, onlyLayer));

        static HitArea Make(string name, int layer, float depth)
        {
            var made = new SceneObject(name) { Layer = layer, LocalPosition = new Vector3(1, 0, depth) };
            // A fully transparent sprite shows that being visible plays no part in being hit.
            made.Add<SpriteView>().Color = Color.Clear;
            return made.Add<HitArea>();
        }
    }
}
