using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Sweets fall from above, land, and pop when they are pressed. Its rectangle is the room that they have.</summary>
public sealed class SweetRain : Component
{
    private const int Colours = 7;
    private const float Gravity = -2600;
    private const float Bounce = 0.35f;
    private const float RestSpeed = 160;

    private readonly List<Sweet> sweets = [];
    private int popped;

    /// <summary>Most sweets at a time.</summary>
    public int Most { get; set; } = 24;

    /// <summary>Seconds between two of them.</summary>
    public float Pause { get; set; } = 0.25f;

    public float Size { get; set; } = 88;

    /// <summary>Shows how many have been popped.</summary>
    public TextView? Count { get; set; }

    [Names(NameOf.Sound)]
    public string PopClip { get; set; } = "";

    private sealed class Sweet(SceneObject item, int colour)
    {
        internal SceneObject Item => item;

        internal int Colour => colour;

        internal float Speed { get; set; }

        internal float Floor { get; set; }

        internal bool Rests { get; set; }
    }

    protected override void OnEnable() => Touches.Down += Press;

    protected override void OnDisable() => Touches.Down -= Press;

    protected override void OnStart() => StartRoutine(Rain());

    protected override void OnFrame()
    {
        foreach (var sweet in sweets)
            if (!sweet.Rests) Fall(sweet);
    }

    private IEnumerator<Wait> Rain()
    {
        while (true)
        {
            if (sweets.Count < Most) Drop();
            else Shine(Chance.Pick(sweets));
            yield return Wait.Seconds(Pause);
        }
    }

    private void Drop()
    {
        var colour = Chance.Range(1, Colours + 1);
        var rect = Object.Rect!;
        var item = new SceneObject($"sweet-{colour}", Object);
        item.AddRect().SetSize(new Vector2(Size));
        item.Add<ImageView>().Sprite = $"Candy_{colour}";
        item.Get<ImageView>()!.TakesTouches = false;
        item.Add<HitArea>().Size = new Vector2(Size * 0.9f);
        // They lie in a loose heap: each column is a little higher or lower.
        var x = Chance.Range(rect.Min.X + Size / 2, rect.Max.X - Size / 2);
        item.LocalPosition = new Vector3(x, rect.Max.Y + Size, -0.01f * sweets.Count);
        item.LocalAngle = Chance.Range(-14f, 14f);
        sweets.Add(new Sweet(item, colour) { Floor = rect.Min.Y + Size / 2 + Chance.Range(0, Size * 0.8f) });
    }

    private static void Fall(Sweet sweet)
    {
        var item = sweet.Item;
        sweet.Speed += Gravity * Clock.Step;
        var place = item.LocalPosition + new Vector3(0, sweet.Speed * Clock.Step, 0);
        if (place.Y <= sweet.Floor)
        {
            place.Y = sweet.Floor;
            var hit = MathF.Min(-sweet.Speed / 2000, 1);
            sweet.Rests = -sweet.Speed < RestSpeed;
            sweet.Speed = -sweet.Speed * Bounce;
            // Soft things grow wide where they are stopped.
            if (hit > 0.1f) item.DoPunchScale(new Vector3(0.3f * hit, -0.35f * hit, 0), 0.35f);
        }

        item.LocalPosition = place;
    }

    private static void Shine(Sweet sweet) => sweet.Item.DoPunchScale(new Vector3(0.12f, 0.12f, 0), 0.4f);

    private void Press(Touch touch)
    {
        if (HitArea.At(touch.Position) is not { } area || sweets.Find(s => s.Item == area.Object) is not { } sweet) return;
        sweets.Remove(sweet);
        var place = sweet.Item.Position;
        var splash = new SceneObject("splash", Object) { Position = place with { Z = place.Z - 1 } };
        splash.Add<ParticleView>().Effect = $"Sweet Squeezes_{sweet.Colour}";
        Destroy(splash, 2);
        Destroy(sweet.Item);
        if (Object.Get<SoundSource>() is { } sound) sound.PlayOnce(PopClip);
        popped++;
        if (Count != null) Count.Text = $"{popped}";
    }
}
