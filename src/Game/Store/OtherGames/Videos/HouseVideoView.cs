using System.Globalization;
using System.Numerics;
using System.Text;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What is seen while <see cref="HouseVideoController"/> shows a film: the film itself, the time that is left, and a
/// button that closes it. <see cref="HouseVideoPanel"/> shows the game that the film is about.
/// </summary>
public sealed class HouseVideoView : Component
{
    /// <summary>Seconds after which the player may close the film.</summary>
    private const float CloseAfter = 1;

    public ClipFilm? Film;

    public HouseVideoPanel? Panel;

    public ImageView? ProgressBar;

    public TextView? TimerText;

    /// <summary>Closes the film early.</summary>
    public SceneObject? CloseButton;

    /// <summary>Asks players who want to leave early. Meanwhile the film stands still.</summary>
    public SceneObject? CloseQuestion;

    /// <summary>Closes the film once it has ended, and draws the eye.</summary>
    public SceneObject? EndButton;

    /// <summary>The player is being asked whether to leave.</summary>
    internal bool IsAsking
    {
        get => CloseQuestion!.ActiveSelf;
        set => CloseQuestion!.SetActive(value);
    }

    internal static bool CanClose(float filmTime) => filmTime >= CloseAfter;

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

        IsAsking = false;
        Panel!.ShowGame(video);
        Show(filmTime: 0);
        return true;
    }

    /// <summary>Called in every frame.</summary>
    /// <param name="filmTime">Seconds since the film has begun. They go on after its end.</param>
    internal void Show(float filmTime)
    {
        Film!.ShowAt(MathF.Min(filmTime, ClipScript.Length));
        Panel!.MoveTo(filmTime);
        ProgressBar!.FillAmount = MathF.Min(filmTime / ClipScript.Length, 1);
        TimerText!.Text = WriteTimeLeft((int)(ClipScript.Length - filmTime));
        CloseButton!.SetActive(CanClose(filmTime));

        var hasEnded = filmTime >= ClipScript.Length;
        EndButton!.SetActive(hasEnded);
        if (hasEnded)
            Pulse(filmTime - ClipScript.Length);
    }

    private static string WriteTimeLeft(int seconds)
    {
        if (seconds < 1)
            return "";
        // Other languages only have the number.
        var words = LocaleManager.Instance.IsEnglish ? " seconds remaining" : "";
        return seconds.ToString(CultureInfo.InvariantCulture) + words;
    }

    /// <summary>
    /// The button that closes the film shrinks to three quarters and back in two seconds, while the one that leads to
    /// the game grows.
    /// </summary>
    private void Pulse(float secondsSinceEnd)
    {
        const float smallest = 0.75f;
        const float middle = (1 + smallest) / 2;
        var size = middle + (1 - middle) * MathF.Cos(secondsSinceEnd * MathF.PI);
        EndButton!.LocalScale = new Vector3(size, size, 1);
        // The other button is as much larger as this one is smaller.
        Panel!.SetButtonSize(1 + (1 - size));
    }
}
