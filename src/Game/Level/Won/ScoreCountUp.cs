using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets a text count up from 0 to a score. The text throbs and the sound of the object plays until then.
/// </summary>
public sealed class ScoreCountUp : Component
{
    private const float ThrobScale = 1.3f,
        ThrobTime = 0.1f;

    /// <summary>Seconds for which the text still throbs when it has come to the score.</summary>
    private const float TimeAfterCount = 0.1f;

    public float CountTime = 1;

    private int score;

    protected override void OnDisable()
    {
        CancelCalls();
        Tween.Stop(Object);
        Object.LocalScale = Vector3.One;
    }

    public void CountUpTo(int value)
    {
        score = value;
        var source = Object.GetSoundSource();
        if (AudioManager.IsSoundOn && source != null)
            source.Play();
        Object
            .DoScale(new Vector3(ThrobScale, ThrobScale, 1), ThrobTime)
            .SetEase(Ease.Linear)
            .LoopForever(LoopKind.PingPong);
        Tween.ValueTo(
            Object,
            new TweenArgs
            {
                From = 0,
                To = score,
                Time = CountTime,
                Ease = Ease.Linear,
                OnUpdate = nameof(ShowScore),
            }
        );
        CallLater(nameof(EndAnimation), CountTime + TimeAfterCount);
    }

    /// <summary>Called by the tween with each step of the count.</summary>
    public void ShowScore(float shown) => Write((int)shown);

    private void Write(int points)
    {
        // This format leaves the text empty at 0.
        if (Object.Get<TextView>() is { } text)
            text.Text = points.ToString("##,#", CultureInfo.InvariantCulture);
    }

    public void EndAnimation()
    {
        Tween.Stop(Object);
        Object.DoScale(1, ThrobTime);
        // Exactly: a float has no room for all digits of a very large score.
        Write(score);
        var source = Object.GetSoundSource();
        if (source != null)
            source.Stop();
    }
}
