using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A word of praise over the board. Its maker says which kind; it picks one of the pictures of that kind.</summary>
public sealed class PraisePopup : Component
{
    private static readonly Vector2 NoticeSize = new(512, 200);

    public ImageView? WordImage;

    /// <summary>Two for each kind of praise, then the notice that no move is left.</summary>
    [Names(NameOf.Picture)]
    public List<string> WordPictures = [];

    public string PraiseKind = "";

    // The maker sets the kind after it has made the object.
    protected override void OnEnable() => CallLater(nameof(ShowWord), 0.1f);

    public void ShowWord()
    {
        switch (PraiseKind)
        {
            case "sweet":
                ShowOneOf(0);
                break;
            case "yummy":
                ShowOneOf(2);
                break;
            case "delicious":
                ShowOneOf(4);
                break;
            case "moves" when WordImage != null && WordPictures.Count > 6:
                WordImage.Sprite = WordPictures[6];
                if (WordImage.Object.Rect is { } rect) rect.SetSize(NoticeSize);
                break;
        }

        var animator = Object.Get<StateAnimator>();
        if (Object.ActiveInTree && animator != null) animator.SetTrigger("animate");
    }

    /// <summary>The first kind comes all the time, and the last one seldom: each shows more than the one before.</summary>
    private void ShowOneOf(int first)
    {
        if (WordImage == null || WordPictures.Count < first + 2) return;
        Object.ShowPart("rays", first >= 2);
        Object.ShowPart("stars", first >= 4);
        WordImage.Sprite = WordPictures[Chance.Range(first, first + 2)];
        WordImage.SetNativeSize();
        ShowIn(WordImage);
    }

    internal static void ShowIn(ImageView picture)
    {
        if (picture.Object.Get<DrawnWord>() is { } word) word.Show();
    }
}

/// <summary>The banner of a won level: comes in with the prepared tweens "0" and leaves with those of "1".</summary>
public sealed class WinBanner : Component
{
    [Names(NameOf.Picture)]
    public string MouthwateringPicture = "", ScrumptiousPicture = "";

    /// <summary>Only the first showing draws a picture.</summary>
    public bool ShouldPickWord;

    /// <summary>The word that was drawn.</summary>
    [Names(NameOf.Nothing)]
    public string Word = "";

    internal bool IsMouthwatering => Word == "MouthWatering";

    protected override void OnEnable()
    {
        if (!ShouldPickWord) return;
        ShouldPickWord = false;
        var isScrumptious = Chance.Range(1, 11) < 5;
        Word = isScrumptious ? "Scrumptious" : "MouthWatering";
        var picture = Object.Find("Image-Tag-Bg/Image-Congratulations");
        if (picture == null || picture.Get<ImageView>() is not { } image) return;
        image.Sprite = isScrumptious ? ScrumptiousPicture : MouthwateringPicture;
        image.SetNativeSize();
        PraisePopup.ShowIn(image);
    }

    protected override void OnStart() => StartRoutine(ComeAndLeave());

    private IEnumerator<Wait> ComeAndLeave()
    {
        Tween.RestartAll(Object, "0");
        yield return Wait.Seconds(1.5f);
        Tween.RestartAll(Object, "1");
    }
}

/// <summary>Praise with a picture of ice cream. The first word of every four is the greater one.</summary>
public sealed class IceCreamPraise : Component
{
    private const int Streak = 4, HighestScrumptious = 80;

    /// <summary>Words of praise since the game has started: every fourth one is the greater word, whatever is drawn.</summary>
    private static int praiseCount;

    public ImageView? IceCreamImage;
    public TextView? PraiseText;

    /// <summary>The last one is never drawn, unless it is the only one.</summary>
    [Names(NameOf.Picture)]
    public List<string> IceCreamPictures = [];

    protected override void OnEnable()
    {
        if (IceCreamImage == null || IceCreamPictures.Count == 0) return;
        IceCreamImage.Sprite = IceCreamPictures[Chance.CosmeticRange(0, Math.Max(IceCreamPictures.Count - 1, 1))];
        IceCreamImage.SetNativeSize();
    }

    public void PickPraise()
    {
        if (LevelScreen.Instance == null) return;
        var drawn = Chance.Range(1, 100);
        var isScrumptious = drawn <= HighestScrumptious && praiseCount % Streak != 0;
        praiseCount++;
        var sounds = BoardClips.Instance;
        if (PraiseText != null) PraiseText.SetTextById(isScrumptious ? "txt_scrumptious" : "txt_mouthwatering");
        var board = Board.Instance;
        if (board != null)
            board.StartRoutine(board.BoardSounds.PlayClip(isScrumptious ? sounds.PraiseScrumptious : sounds.PraiseMouthwatering, 0.4f));
    }
}

/// <summary>Points in the colour of their sweet: they grow, fade and give themselves back. No board of this edition shows them.</summary>
public sealed class RisingPoints : Component
{
    private const float Grown = 2, Faded = 0.3f;

    private static readonly Color[] Colours = [.. "#1c86f2 #ff7a14 #8f36f0 #ffc402 #33b727 #ea1f2c #f23596".Split(' ').Select(Color.Parse)];

    public float Time = 0.65f;

    public void StartAnimation(string score, int colorId)
    {
        var text = Object.Require<TextView>();
        (text.Text, text.Color) = (score, colorId >= 1 && colorId <= Colours.Length ? Colours[colorId - 1] : Color.White);
        Object.LocalScale = Vector3.One;
        Object.DoScale(Grown, Time).SetEase(Ease.Linear);
        text.DoFade(Faded, Time + 0.5f).SetEase(Ease.Linear);
        ParticleSpawner.ParticlePool.Despawn(Object, Time + 0.1f);
    }
}
