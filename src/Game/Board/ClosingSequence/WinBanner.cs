using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The banner of a won level. It comes in with one of two words, and leaves by itself.</summary>
public sealed class WinBanner : Component
{
    /// <summary>
    /// Names of tweens in the template of the banner: those that bring it in, and those that take it away.
    /// </summary>
    private const string Entrance = "0",
        Exit = "1";

    /// <summary>
    /// Seconds until the tweens begin that take it away. They have a delay of their own. The template's rays turn for 4
    /// seconds in all.
    /// </summary>
    internal const float TimeUntilExit = 1.5f;

    [Names(NameOf.Picture)]
    public string MouthwateringPicture = "",
        ScrumptiousPicture = "";

    /// <summary>False once it has its word: shown again, it keeps it.</summary>
    public bool ShouldPickWord;

    internal bool IsMouthwatering { get; private set; }

    protected override void OnEnable()
    {
        if (!ShouldPickWord)
            return;
        ShouldPickWord = false;
        PickWord();
    }

    private void PickWord()
    {
        // Four times in ten: 11 itself never comes.
        var isScrumptious = Chance.Range(1, 11) < 5;
        IsMouthwatering = !isScrumptious;
        var picture = Object.Find("Image-Tag-Bg/Image-Congratulations");
        if (picture == null || picture.Get<ImageView>() is not { } image)
            return;
        image.Sprite = isScrumptious ? ScrumptiousPicture : MouthwateringPicture;
        image.SetNativeSize();
        DrawnWord.Refresh(image);
    }

    protected override void OnStart() => StartRoutine(ShowAndHide());

    private IEnumerator<Wait> ShowAndHide()
    {
        Tween.RestartAll(Object, Entrance);
        yield return Wait.Seconds(TimeUntilExit);
        Tween.RestartAll(Object, Exit);
    }
}
