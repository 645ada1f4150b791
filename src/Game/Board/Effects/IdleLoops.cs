using Pelloria.Engine;

namespace Pelloria.Game;

// Small signs of life of objects that wait for the player. None of them changes the board.

/// <summary>A glass shines now and then.</summary>
public sealed class GlassShine : Component
{
    private const string Shine = "matal_glass_shine";

    protected override void OnStart() => StartRoutine(nameof(ShineNowAndThen));

    protected override void OnDisable()
    {
        StopRoutine(nameof(ShineNowAndThen));
        Destroy(this);
    }

    private IEnumerator<Wait> ShineNowAndThen()
    {
        while (true)
        {
            Object.ShowPart(Shine, false);
            yield return Wait.Seconds(Chance.Range(6f, 10f));
            Object.ShowPart(Shine, true);
            yield return Wait.Seconds(1.2f);
        }
    }
}

/// <summary>The particles of a jelly monster at rest come and go.</summary>
public sealed class JellyMonsterParticles : Component
{
    private const string Particles = "jelly_idle_particle";

    protected override void OnEnable() => StartRoutine(nameof(ComeAndGo));

    protected override void OnDisable() => StopRoutine(nameof(ComeAndGo));

    private IEnumerator<Wait> ComeAndGo()
    {
        while (true)
        {
            yield return Wait.Seconds(3);
            Object.ShowPart(Particles, false);
            yield return Wait.Seconds(2);
            Object.ShowPart(Particles, true);
        }
    }
}

/// <summary>Light runs over a glass cover: slowly up, quickly away.</summary>
public sealed class GlassGleam : Component
{
    public BoardSprite? Glass;
    public float Delay;

    protected override void OnStart()
    {
        Glass = Object.Get<BoardSprite>();
        CallLater(nameof(PlayHighlights), Chance.CosmeticRange(1, 5));
        StartRoutine(nameof(Fade));
    }

    public void PlayHighlights()
    {
        var highlights = Object.Find("bird highlights");
        if (highlights != null && highlights.Get<ParticleView>() is { } particles)
            particles.Play();
    }

    private IEnumerator<Wait> Fade()
    {
        while (Glass != null)
        {
            yield return Wait.Seconds(Delay);
            for (var step = 1; step <= 5; step++)
            {
                Glass.Color = Color.White.WithAlpha(step * 0.1f);
                if (step < 5)
                    yield return Wait.Seconds(0.05f);
            }

            yield return Wait.Seconds(3);
            for (var step = 4; step >= 0; step--)
            {
                Glass.Color = Color.White.WithAlpha(step * 0.2f);
                yield return Wait.Seconds(0.1f);
            }
        }
    }
}

/// <summary>A counter that will go off with the next move shakes.</summary>
public sealed class CounterShake : Component
{
    protected override void OnStart() => StartRoutine(Shake());

    private IEnumerator<Wait> Shake()
    {
        if (Object.Get<StateAnimator>() is not { } animator)
            yield break;
        while (true)
        {
            yield return Wait.Seconds(Chance.Range(4, 8));
            animator.SetTrigger("readyToBlast");
        }
    }
}

/// <summary>
/// Lets a counter blink only now and then. Its resting animation ends with a blink; mostly it begins anew before that.
/// </summary>
public sealed class CounterBlink : Component
{
    private const string Rest = "counter_blue_idle";

    /// <summary>Chance picks one of these each time: 1 lets it blink, 0 does not.</summary>
    public List<int> BlinkPattern = [0, 0, 0, 1, 0, 0, 0, 0, 0, 0];

    public StateAnimator? Animator;

    /// <summary>The animation calls this just before the blink.</summary>
    public void BlinkOrRest()
    {
        if (Animator == null || Animator.CurrentState != Rest)
            return;
        var blinks = BlinkPattern[Chance.CosmeticRange(0, BlinkPattern.Count)] == 1;
        if (!blinks)
            Animator.Restart();
    }
}

/// <summary>The goodies of a themed level wobble.</summary>
public sealed class GoodiesWobble : Component
{
    [Names(NameOf.Picture)]
    public string Goodies1 = "",
        Goodies2 = "",
        Goodies3 = "",
        Goodies4 = "",
        Goodies5 = "",
        Goodies6 = "";

    public SpriteView? GoodiesPicture;

    public void SetGoodies(int i)
    {
        string[] pictures = [Goodies1, Goodies2, Goodies3, Goodies4, Goodies5];
        if (GoodiesPicture != null && i >= 1 && i <= pictures.Length)
            GoodiesPicture.Sprite = pictures[i - 1];
    }

    public void StartWobbling() => CallLater(nameof(Wobble), 5);

    public void Wobble()
    {
        if (Object.Get<StateAnimator>() is { } animator)
            animator.SetTrigger("shakeAnim");
        CallLater(nameof(Wobble), Chance.Range(7, 12));
    }
}
