using Pelloria.Engine;

namespace Pelloria.Game;

// Small signs of life of objects that wait for the player. None of them changes the board.

/// <summary>A glass shines now and then.</summary>
public sealed class highLightCollectible : Component
{
    private const string Shine = "matal_glass_shine";

    protected override void OnStart() => StartRoutine(nameof(highLight));

    protected override void OnDisable()
    {
        StopRoutine(nameof(highLight));
        Destroy(this);
    }

    private IEnumerator<Wait> highLight()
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
public sealed class jellyMonIdleAnim : Component
{
    private const string Particles = "jelly_idle_particle";

    protected override void OnEnable() => StartRoutine(nameof(DisableParticle));

    protected override void OnDisable() => StopRoutine(nameof(DisableParticle));

    private IEnumerator<Wait> DisableParticle()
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
public sealed class s_GlassFadeAnimation : Component
{
    public sp2dSprite? glassObjectSprite;
    public float delay;

    protected override void OnStart()
    {
        glassObjectSprite = Object.Get<sp2dSprite>();
        CallLater(nameof(PlayHighlights), Chance.CosmeticRange(1, 5));
        StartRoutine(nameof(Fade));
    }

    public void PlayHighlights()
    {
        var highlights = Object.Find("bird highlights");
        if (highlights != null && highlights.Get<ParticleView>() is { } particles) particles.Play();
    }

    private IEnumerator<Wait> Fade()
    {
        while (glassObjectSprite != null)
        {
            yield return Wait.Seconds(delay);
            for (var step = 1; step <= 5; step++)
            {
                glassObjectSprite.Color = Color.White.WithAlpha(step * 0.1f);
                if (step < 5) yield return Wait.Seconds(0.05f);
            }

            yield return Wait.Seconds(3);
            for (var step = 4; step >= 0; step--)
            {
                glassObjectSprite.Color = Color.White.WithAlpha(step * 0.2f);
                yield return Wait.Seconds(0.1f);
            }
        }
    }
}

/// <summary>A counter that will go off with the next move shakes.</summary>
public sealed class CounterAnim : Component
{
    protected override void OnStart() => StartRoutine(Shake());

    private IEnumerator<Wait> Shake()
    {
        if (Object.Get<StateAnimator>() is not { } animator) yield break;
        while (true)
        {
            yield return Wait.Seconds(Chance.Range(4, 8));
            animator.SetTrigger("readyToBlast");
        }
    }
}

/// <summary>Lets a counter blink only now and then: else its rest begins anew just before the blink.</summary>
public sealed class counter_objectAnimation : Component
{
    private const string Rest = "counter_blue_idle";

    /// <summary>1 lets it blink.</summary>
    public List<int> probabilityList = [0, 0, 0, 1, 0, 0, 0, 0, 0, 0];

    public StateAnimator? currentAnim;

    public void StartEyeBlinkAnimation()
    {
        if (currentAnim != null && currentAnim.CurrentState == Rest && probabilityList[Chance.CosmeticRange(0, probabilityList.Count)] == 0) currentAnim.Restart();
    }
}

/// <summary>The goodies of a themed level wobble.</summary>
public sealed class christmasObjects : Component
{
    [Names(NameOf.Picture)]
    public string christmasGoodies1 = "", christmasGoodies2 = "", christmasGoodies3 = "", christmasGoodies4 = "",
        christmasGoodies5 = "", christmasGoodies6 = "";

    public SpriteView? goodiesObject;

    public void SetChristmasGoodies(int i)
    {
        string[] pictures = [christmasGoodies1, christmasGoodies2, christmasGoodies3, christmasGoodies4, christmasGoodies5];
        if (goodiesObject != null && i >= 1 && i <= pictures.Length) goodiesObject.Sprite = pictures[i - 1];
    }

    public void CallShakeAnim() => CallLater(nameof(StartShakeAnim), 5);

    public void StartShakeAnim()
    {
        if (Object.Get<StateAnimator>() is { } animator) animator.SetTrigger("shakeAnim");
        CallLater(nameof(StartShakeAnim), Chance.Range(7, 12));
    }
}
