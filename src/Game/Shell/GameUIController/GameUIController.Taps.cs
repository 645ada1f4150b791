using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Answers a tap on a button with a sound and a sparkle.</summary>
public partial class GameUIController
{
    /// <summary>Seconds between a tap and what it does, for buttons that name no other time.</summary>
    public const float TapDelay = 0.2f;

    /// <summary>A longer time, which some buttons name.</summary>
    public const float LongTapDelay = 0.3f;

    /// <summary>The sparkle in <see cref="ButtonParticleContainer"/>: the main scene really calls it so.</summary>
    private const string SparkleName = "None";

    private const float SparkleTime = 1;

    /// <summary>Depth of the sparkle, just in front of its button.</summary>
    private const float SparkleDepth = -0.1f;

    [Names(NameOf.Sound)]
    public string RoundButtonSound = "";

    /// <summary>Holds the sparkle that a tap leaves on its button.</summary>
    public SceneObject? ButtonParticleContainer;

    /// <summary>Plays the sound of a tap, and leaves a sparkle on the button.</summary>
    public void OnButtonTap(Button? clickedButton)
    {
        var button = clickedButton == null ? null : clickedButton.Object;
        PlayTapSound(button);
        if (button != null)
            LeaveSparkle(button);
    }

    /// <summary>Plays the sound alone, and notes the tap for the report of a crash.</summary>
    public void PlayTapSound(SceneObject? tapped)
    {
        TapReport.LogTap(tapped);
        PlayClickSound();
    }

    /// <summary>For callers that don't know the button: notes the one that was pressed last.</summary>
    public void PlayTapSound() => PlayTapSound(PressedButton);

    /// <summary>The same for a round button, which has a sound of its own.</summary>
    public void PlayRoundTapSound()
    {
        TapReport.LogTap(PressedButton);
        Object.PlaySound(RoundButtonSound);
    }

    private static SceneObject? PressedButton => Stage.Current.Service<InputService>().LastPressed;

    private void PlayClickSound()
    {
        var source = Object.GetSoundSource();
        if (source != null)
            source.PlaySound(ReplacedClips.Instance.GetClipToPlay(source.Clip));
    }

    private void LeaveSparkle(SceneObject button)
    {
        var sparkle = ButtonParticleContainer == null ? null : ButtonParticleContainer.Find(SparkleName);
        if (sparkle == null)
            return;
        // A copy: it ends with the button when its window closes.
        var copy = sparkle.Copy(button, active: false);
        copy.AnchoredPosition3 = new Vector3(0, 0, SparkleDepth);
        copy.SetActive(true);
        Destroy(copy, SparkleTime);
    }
}
