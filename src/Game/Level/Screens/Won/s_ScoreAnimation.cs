/*
 * Counts a score up in a text view while the object throbs. DoAnimation starts both tweens and
 * schedules EndAnimation, which stops them and settles text and scale. Score must be set before
 * DoAnimation, which reads it as the target.
 */
using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A score that counts up from nothing, throbbing, until it stands still at its value.</summary>
public sealed class s_ScoreAnimation : Component
{
    private const float ThrobTime = 0.1f;

    public TextView? txt_score;
    public float TimeToCompleteAnimation = 1.5f;
    public int Score;

    protected override void OnEnable() => txt_score = Object.Get<TextView>();

    protected override void OnDisable()
    {
        CancelCalls();
        Tween.Stop(Object);
        // The throb may be cut off at any size up to 1.3.
        Object.LocalScale = Vector3.One;
    }

    public void DoAnimation()
    {
        var source = Object.audioSource();
        if (AudioManager.SoundStatus && source != null) source.Play();
        Object.DoScale(new Vector3(1.3f, 1.3f, 1), ThrobTime).SetEase(Ease.Linear).SetLoops(-1, LoopKind.PingPong);
        Tween.ValueTo(Object, new TweenArgs
        {
            From = 0,
            To = Score,
            Time = TimeToCompleteAnimation,
            Ease = Ease.Linear,
            OnUpdate = nameof(OnUpdateScore),
        });
        // The extra 0.1 seconds let the count finish first.
        CallLater(nameof(EndAnimation), TimeToCompleteAnimation + 0.1f);
    }

    public void OnUpdateScore(float Progress)
    {
        // The fraction is cut off: 1234.7 shows as "1,234". Zero gives an empty text.
        if (txt_score != null) txt_score.Text = ((int)Progress).ToString("##,#", CultureInfo.InvariantCulture);
    }

    public void EndAnimation()
    {
        // The throb loops endlessly, so it must stop before the scale returns to 1.
        Tween.Stop(Object);
        Object.DoScale(1, ThrobTime);
        OnUpdateScore(Score);
        var source = Object.audioSource();
        if (source != null) source.Stop();
    }
}
