/*
 * Brings things into view: a group fades in or an animator starts late each time its object is
 * enabled, and an introduction appears through a growing hole. Both circle fades take the
 * CircleFadeEffect from their own object and run a step routine that changes scales. At fixed
 * steps this starts a second routine, which raises the effect's Opening bit by bit. Each new value
 * redraws the five pictures that stand in for the ground.
 */
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

// Coming in: fades, a round hole that opens, an animation that begins later.

/// <summary>Fades a group in.</summary>
public sealed class GroupFadeIn : Component
{
    public GroupAlpha? Group;

    protected override void OnEnable()
    {
        if (Group != null) Group.DoFade(1, 1);
    }
}

/// <summary>Lets an animation begin later.</summary>
public sealed class AnimationDelay : Component
{
    public float DelayTime;

    protected override void OnEnable()
    {
        // A call left from an earlier showing would start the animator before the new delay is
        // over.
        CancelCalls(nameof(StartAnimator));
        CallLater(nameof(StartAnimator), DelayTime);
    }

    protected override void OnDisable()
    {
        Run(false);
        // Keeps the picture unseen during the delay of the next showing.
        if (Object.Get<ImageView>() is { } picture) picture.Color = Color.White.WithAlpha(0);
    }

    public void StartAnimator() => Run(true);

    private void Run(bool runs)
    {
        if (Object.Get<StateAnimator>() is { } animator) animator.Enabled = runs;
    }
}

/// <summary>Lets a ground be seen with a round hole in its middle: closed at offsets below 0, gone at 1.</summary>
public sealed class CircleFadeEffect : Component
{
    /// <summary>
    /// Drawn as 0, so a count upwards from here in steps of 0.01 leaves the ground closed for about
    /// 20 steps.
    /// </summary>
    private float opening = -0.2f;

    /// <summary>A square with the hole, and what is left of the ground to the left, right, above and below it.</summary>
    private ImageView[] parts = [];

    /// <summary>
    /// Share of the ground's diagonal that the hole is wide. Without a rect or picture the value is
    /// only stored.
    /// </summary>
    public float Opening
    {
        get => opening;
        set
        {
            opening = value;
            if (Object.Rect is { } rect && Object.Get<ImageView>() is { } ground) Draw(rect.Size, ground);
        }
    }

    /// <summary>Only now its size is known.</summary>
    protected override void OnStart() => Opening = opening;

    private void Draw(Vector2 size, ImageView ground)
    {
        if (parts.Length == 0) parts = [.. Enumerable.Range(0, 5).Select(part => Make(part == 0 ? "round-hole" : ""))];
        ground.Enabled = false;
        foreach (var part in parts) part.Color = ground.Color;
        // A ground of 300 by 400 has a diagonal of 500: at 0.08 the hole is 40 wide, with 130 left
        // on each side and 180 above and below. At 1 these rests are negative.
        var hole = size.Length() * Math.Clamp(opening, 0, 1);
        var (beside, above) = ((size.X - hole) / 2, (size.Y - hole) / 2);
        Put(0, new Vector2(hole), default);
        Put(1, new Vector2(beside, size.Y), new Vector2(-(hole + beside) / 2, 0));
        Put(2, new Vector2(beside, size.Y), new Vector2((hole + beside) / 2, 0));
        Put(3, new Vector2(hole, above), new Vector2(0, (hole + above) / 2));
        Put(4, new Vector2(hole, above), new Vector2(0, -(hole + above) / 2));
    }

    private ImageView Make(string picture)
    {
        var part = new SceneObject("hole", Object);
        part.AddRect();
        var view = part.Add<ImageView>();
        view.Sprite = picture;
        view.TakesTouches = false;
        return view;
    }

    private void Put(int part, Vector2 size, Vector2 place)
    {
        var piece = parts[part].Object;
        // Hides pieces with nothing to show: the four rests at 1, and at 0 all but the left and
        // right halves, which then cover the ground.
        piece.SetActive(size is { X: > 0, Y: > 0 });
        piece.Rect!.SetSize(size);
        piece.AnchoredPosition = place;
    }
}

/// <summary>Opens the introduction with a circle that grows in two steps, while its picture comes nearer.</summary>
public sealed class CircleFade : Component
{
    private const float StepTime = 0.035f, Slow = 0.08f;
    private const int First = 100, Last = 300, SecondFade = 221, FirstFade = 175, End = 252;

    public float DelayTime = 0.01f, Opening = -0.2f;
    public int StepNumber = First;

    private CircleFadeEffect? circleFade;

    protected override void OnCreate() => circleFade = Object.Get<CircleFadeEffect>();

    protected override void OnStart() => StartRoutine(nameof(ScaleIntroduction), 1.2f);

    public IEnumerator<Wait> ScaleIntroduction(float delay)
    {
        yield return Wait.Seconds(delay);
        var (scale, particles, height, growth) = (2f, 1f, 90, 0f);
        var screen = Object.Parent!;
        for (StepNumber = First; StepNumber <= Last; StepNumber++)
        {
            yield return Wait.Seconds(StepTime);
            growth += 1.75f;
            // Grows from 101.75 at step 100 to 651.75 at step 300.
            screen.LocalScale = new Vector3(StepNumber + growth, StepNumber + growth, 1);
            // The ground shrinks from 2 by 0.01 a step. The check stops it near 0.3, around step
            // 270; otherwise it would reach 0 at the last step.
            if (Object.LocalScale.X > 0.3f) Object.LocalScale = new Vector3(scale, scale, 1);
            if (screen.Find("speed particles") is { } speed) speed.LocalScale = StepNumber < End ? new Vector3(particles, particles, 1) : Vector3.One;
            // The slight fade starts first, 46 steps or at least 1.61 seconds earlier. It must be
            // over by now, because it leaves its end value in Opening; keep that in mind when
            // raising DelayTime.
            if (StepNumber == SecondFade) StartRoutine(nameof(OpenCircle), 0f);
            if (StepNumber == FirstFade) StartRoutine(nameof(OpenCircleSlightly), 0f);
            // Sinks from 90 by 1 a step and stays at 0 from step 190.
            if (screen.LocalPosition.Y > 0) screen.LocalPosition = new Vector3(0, height, screen.LocalPosition.Z);
            (scale, particles, height) = (scale - 0.01f, particles - 0.005f, height - 1);
        }
    }

    public IEnumerator<Wait> OpenCircle(float delay) => Fade(1);

    public IEnumerator<Wait> OpenCircleSlightly(float delay) => Fade(Slow);

    private IEnumerator<Wait> Fade(float end)
    {
        for (var value = Opening; value <= end; value += 0.01f)
        {
            yield return Wait.Seconds(DelayTime);
            if (circleFade != null) circleFade.Opening = value;
        }

        // The next one goes on from here.
        if (circleFade != null) Opening = circleFade.Opening;
    }
}

/// <summary>The same in one step; it ends with the whole introduction.</summary>
public sealed class SingleCircleFade : Component
{
    private const float StepTime = 0.035f, Widest = 0.24f, Rest = 3.5f;
    private const int First = 100, Last = 300, FadeAt = 226;

    public float DelayTime = 0.01f, Opening = -0.2f;

    private CircleFadeEffect? circleFade;

    protected override void OnCreate() => circleFade = Object.Get<CircleFadeEffect>();

    protected override void OnStart() => StartRoutine(nameof(ScaleIntroduction), 1.2f);

    public IEnumerator<Wait> ScaleIntroduction(float delay)
    {
        yield return Wait.Seconds(delay);
        var scale = 0f;
        for (var i = First; i <= Last; i++)
        {
            yield return Wait.Seconds(StepTime);
            // Growth is added after use, so the ground is untouched before step 136, gets scale 0
            // there, and ends at about 10.
            var growth = i switch { >= 251 => 0.1f, >= 201 => 0.07f, >= 171 => 0.05f, >= 136 => 0.005f, _ => 0 };
            if (growth > 0) Object.LocalScale = new Vector3(scale, scale, 1);
            if (i == FadeAt) StartRoutine(nameof(OpenCircle), 0f);
            scale += growth;
        }
    }

    public IEnumerator<Wait> OpenCircle(float delay)
    {
        yield return Wait.Seconds(delay);
        // Counting on to 1 serves as a timer: the hole stops at about 0.24, but the loop takes at
        // least 1.2 seconds by default. With the rest, the introduction outlasts the scaling,
        // which needs about 2.6 seconds more.
        for (var value = Opening; value <= 1; value += 0.01f)
        {
            yield return Wait.Seconds(DelayTime);
            if (circleFade != null && circleFade.Opening < Widest) circleFade.Opening = value;
        }

        yield return Wait.Seconds(Rest);
        if (Object.Parent is { Parent: { } introduction }) Destroy(introduction);
    }
}
