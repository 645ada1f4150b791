using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Answers a tap on a button with a sound and a sparkle, and notes it for the report of a crash.</summary>
public partial class GameUIController
{
    /// <summary>Seconds between a tap and what it does.</summary>
    public const float TapDelay = 0.2f;

    /// <summary>Name of the sparkle in <see cref="ButtonParticleContainer"/>.</summary>
    private const string SparkleName = "None";

    private const float SparkleTime = 1;

    /// <summary>Depth of the sparkle, just in front of its button.</summary>
    private const float SparkleDepth = -0.1f;

    [Names(NameOf.Sound)]
    public string RoundButtonSound = "";

    /// <summary>Holds the sparkle that a tap leaves on its button.</summary>
    public SceneObject? ButtonParticleContainer;

    /// <summary>Sound and sparkle, the same for all kinds of buttons.</summary>
    public void OnButtonTap(Button? clickedButton)
    {
        OnButtonTap(clickedButton == null ? null : clickedButton.Object);
        if (clickedButton != null)
            Sparkle(clickedButton.Object);
    }

    /// <summary>The sound alone.</summary>
    public void OnButtonTap(SceneObject? clickedButton)
    {
        LogTap(clickedButton);
        PlayTap();
    }

    /// <summary>For callers that don't know the button: the one that was pressed last is noted.</summary>
    public void PlayTapSound()
    {
        LogLastTap();
        PlayTap();
    }

    /// <summary>The same for a round button, which has a sound of its own.</summary>
    public void PlayRoundTapSound()
    {
        LogLastTap();
        Object.PlaySound(RoundButtonSound);
    }

    private void LogLastTap() => LogTap(Stage.Current.Service<InputService>().Selected);

    /// <summary>Notes the tap for the report of a crash, as the names of screen and button.</summary>
    public void LogTap(SceneObject? clickedButton)
    {
        if (clickedButton == null || ScreenStack.Instance.PeekScreen() is not { } top)
            return;
        // All offers of a shop have a button of this name.
        var isOffer = clickedButton.Name == "btn-buy";
        var name = isOffer && clickedButton.Parent is { } offer ? offer.Name : clickedButton.Name;
        FirebaseController.Instance.LogForCrashReport($"{top.Name}_{name}");
    }

    private void Sparkle(SceneObject button)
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

    private void PlayTap()
    {
        var source = Object.GetSoundSource();
        if (source != null)
            source.PlaySound(AudioReplaceManager.Instance.GetClipToPlay(source.Clip));
    }
}
