using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The banner of a won level, with one of two words. Its template has the tweens that bring it in, called "0", and
/// those that take it away, called "1".
/// </summary>
public sealed class WinBanner : Component
{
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
        // Four times in ten.
        var isScrumptious = Chance.Range(1, 11) < 5;
        IsMouthwatering = !isScrumptious;
        var picture = Object.Find("Image-Tag-Bg/Image-Congratulations");
        if (picture == null || picture.Get<ImageView>() is not { } image)
            return;
        image.Sprite = isScrumptious ? ScrumptiousPicture : MouthwateringPicture;
        image.SetNativeSize();
        DrawnWord.ShowOn(image);
    }

    protected override void OnStart() => StartRoutine(ComeAndLeave());

    private IEnumerator<Wait> ComeAndLeave()
    {
        Tween.RestartAll(Object, "0");
        yield return Wait.Seconds(1.5f);
        Tween.RestartAll(Object, "1");
    }
}
