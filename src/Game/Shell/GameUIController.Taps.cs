using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Answers a tap on a button with a sound and a sparkle, and notes it for the report of a crash.</summary>
public partial class GameUIController
{
    /// <summary>Kinds of buttons, for their sound.</summary>
    public enum ButtonType
    {
        Blue = 0,
        Blue2 = 1,
        FacebookConnect = 2,
        MessageSetting = 3,
        Green = 4,
        Green2 = 5,
        NextMap = 6,
        Purple = 7,
        Close = 8,
        BlueCircle = 9,
        GreenCircle = 10,
        OrangeCircle = 11,
        Pink = 12,
        Red = 13,
        None = 14,
    }

    /// <summary>Seconds between a tap and what it does.</summary>
    public const float TapDelay = 0.2f;

    private const float SparkleTime = 1;

    [Names(NameOf.Sound)]
    public string RoundButtonSound = "";

    /// <summary>Its child "None" is the sparkle that a tap leaves on its button.</summary>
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

    /// <summary>For callers that don't know the button: takes the one that was pressed last.</summary>
    public void PlayButtonTapSound(ButtonType buttonType)
    {
        LogTap(Stage.Current.Service<InputService>().Selected);
        var isRound = buttonType is >= ButtonType.Close and <= ButtonType.OrangeCircle;
        if (isRound)
            Object.PlaySound(RoundButtonSound);
        else
            PlayTap();
    }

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
        var sparkle = ButtonParticleContainer == null ? null : ButtonParticleContainer.Find("None");
        if (sparkle == null)
            return;
        // A copy: it ends with the button when its window closes.
        var copy = sparkle.Copy(button, active: false);
        copy.AnchoredPosition3 = new Vector3(0, 0, -0.1f);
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
