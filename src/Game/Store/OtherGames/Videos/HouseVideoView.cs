using System.Globalization;
using System.Numerics;
using System.Text;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What is seen while <see cref="HouseVideoController"/> shows a film: the film itself, a panel with the game that it
/// is about, the time that is left, and at the end two buttons that draw the eye.
/// </summary>
public sealed class HouseVideoView : Component
{
    /// <summary>Seconds after which the player may close the film.</summary>
    private const float CloseAfter = 1;

    /// <summary>The panel with the game's name slides in from below in this time. It is as high as this.</summary>
    private const float PanelTime = 1,
        PanelHeight = 112;

    /// <summary>In a narrow window the game's name is smaller, but never smaller than this.</summary>
    private const float SmallestName = 0.6f;

    /// <summary>The name has 0.86 of its full size in a window that is 1.3 times as wide as high.</summary>
    private const float NameSizeByAspect = 0.86f / 1.3f;

    public ClipFilm? Film;

    /// <summary>Closes the film early.</summary>
    public SceneObject? CloseButton;

    /// <summary>Asks players who want to leave early. Meanwhile the film stands still.</summary>
    public SceneObject? CloseQuestion;

    public SceneObject? BottomPanel;

    public ImageView? GameImage,
        ProgressBar;

    public TextView? GameNameText,
        TimerText;

    /// <summary>Closes the film once it has ended.</summary>
    public SceneObject? ClosePulse;

    /// <summary>Leads to the game.</summary>
    public SceneObject? PlayNowButton;

    /// <summary>The player is being asked whether to leave.</summary>
    internal bool IsAsking
    {
        get => CloseQuestion!.ActiveSelf;
        set => CloseQuestion!.SetActive(value);
    }

    internal static bool CanClose(float shownFor) => shownFor >= CloseAfter;

    /// <param name="video">Says about which game the film is.</param>
    /// <param name="path">The file of the film.</param>
    /// <returns>False for a file that is damaged or cannot be read.</returns>
    internal bool TryOpen(HouseVideo video, string path)
    {
        try
        {
            Film!.Open(ClipScript.Read(File.ReadAllText(path, Encoding.UTF8)));
        }
        catch (Exception e) when (e is FormatException or IOException or UnauthorizedAccessException)
        {
            Log.Warn($"{Path.GetFileName(path)} cannot be shown: {e.Message}");
            return false;
        }

        Prepare(video);
        return true;
    }

    private void Prepare(HouseVideo video)
    {
        CloseButton!.SetActive(false);
        IsAsking = false;
        GameImage!.Sprite = video.IconPicture;
        GameNameText!.Text = video.GameName;
        ProgressBar!.FillAmount = 0;
        TimerText!.Text = "";
        PlayNowButton!.LocalScale = Vector3.One;
        ClosePulse!.SetActive(false);
    }

    /// <param name="shownFor">Seconds since the film has begun. They go on after its end.</param>
    internal void Show(float shownFor)
    {
        Film!.Position = MathF.Min(shownFor, ClipScript.Length);
        CloseButton!.SetActive(CanClose(shownFor));
        FitName();
        var hiddenPart = 1 - MathF.Min(shownFor / PanelTime, 1);
        BottomPanel!.AnchoredPosition = new Vector2(0, -PanelHeight * hiddenPart);

        ProgressBar!.FillAmount = MathF.Min(shownFor / ClipScript.Length, 1);
        TimerText!.Text = WriteTimeLeft((int)(ClipScript.Length - shownFor));

        var hasEnded = shownFor >= ClipScript.Length;
        ClosePulse!.SetActive(hasEnded);
        if (hasEnded)
            Pulse(shownFor - ClipScript.Length);
    }

    private void FitName()
    {
        var size = Math.Clamp(Stage.Current.View.Aspect * NameSizeByAspect, SmallestName, 1);
        GameNameText!.Object.LocalScale = new Vector3(size);
    }

    private static string WriteTimeLeft(int seconds)
    {
        if (seconds < 1)
            return "";
        var words = LocaleManager.Instance.IsEnglish ? " seconds remaining" : "";
        return seconds.ToString(CultureInfo.InvariantCulture) + words;
    }

    /// <summary>
    /// The button that closes the film shrinks to three quarters and back in two seconds, while the one that leads to
    /// the game grows.
    /// </summary>
    private void Pulse(float secondsSinceEnd)
    {
        var size = 0.875f + 0.125f * MathF.Cos(secondsSinceEnd * MathF.PI);
        ClosePulse!.LocalScale = new Vector3(size, size, 1);
        PlayNowButton!.LocalScale = new Vector3(2 - size, 2 - size, 1);
    }
}
