using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A word of praise over the board. Its maker says which kind; it picks one of the pictures of that kind.</summary>
public sealed class SetSatisfactionText : Component
{
    private static readonly Vector2 NoticeSize = new(512, 200);

    public ImageView? img_satisfaction;

    /// <summary>Two for each kind of praise, then the notice that no move is left.</summary>
    [Names(NameOf.Picture)]
    public List<string> satisfaction_images = [];

    public string satisfaction_type = "";

    // The maker sets the kind after it has made the object.
    protected override void OnEnable() => CallLater(nameof(SetImage), 0.1f);

    public void SetImage()
    {
        switch (satisfaction_type)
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
            case "moves" when img_satisfaction != null && satisfaction_images.Count > 6:
                img_satisfaction.Sprite = satisfaction_images[6];
                if (img_satisfaction.Object.Rect is { } rect) rect.SetSize(NoticeSize);
                break;
        }

        var animator = Object.Get<StateAnimator>();
        if (Object.ActiveInTree && animator != null) animator.SetTrigger("animate");
    }

    /// <summary>The first kind comes all the time, and the last one seldom: each shows more than the one before.</summary>
    private void ShowOneOf(int first)
    {
        if (img_satisfaction == null || satisfaction_images.Count < first + 2) return;
        Object.ShowPart("rays", first >= 2);
        Object.ShowPart("stars", first >= 4);
        img_satisfaction.Sprite = satisfaction_images[Chance.Range(first, first + 2)];
        img_satisfaction.SetNativeSize();
        ShowIn(img_satisfaction);
    }

    internal static void ShowIn(ImageView picture)
    {
        if (picture.Object.Get<DrawnWord>() is { } word) word.Show();
    }
}

/// <summary>The banner of a won level: comes in with the prepared tweens "0" and leaves with those of "1".</summary>
public sealed class GamePlayUITextAnimation : Component
{
    [Names(NameOf.Picture)]
    public string img_Mouthwatering = "", img_Scrumptious = "";

    /// <summary>Only the first showing draws a picture.</summary>
    public bool doChangeImage;

    /// <summary>The word that was drawn.</summary>
    [Names(NameOf.Nothing)]
    public string img_name = "";

    internal bool IsMouthwatering => img_name == "MouthWatering";

    protected override void OnEnable()
    {
        if (!doChangeImage) return;
        doChangeImage = false;
        var isScrumptious = Chance.Range(1, 11) < 5;
        img_name = isScrumptious ? "Scrumptious" : "MouthWatering";
        var picture = Object.Find("Image-Tag-Bg/Image-Congratulations");
        if (picture == null || picture.Get<ImageView>() is not { } image) return;
        image.Sprite = isScrumptious ? img_Scrumptious : img_Mouthwatering;
        image.SetNativeSize();
        SetSatisfactionText.ShowIn(image);
    }

    protected override void OnStart() => StartRoutine(StartBgAnimation());

    private IEnumerator<Wait> StartBgAnimation()
    {
        Tween.RestartAll(Object, "0");
        yield return Wait.Seconds(1.5f);
        Tween.RestartAll(Object, "1");
    }
}

/// <summary>Praise with a picture of ice cream. The first word of every four is the greater one.</summary>
public sealed class MouthWateringAnimation : Component
{
    private const int Streak = 4, HighestScrumptious = 80;

    public ImageView? imgToSet;
    public TextView? txtSatsfaction;

    /// <summary>The last one is never drawn, unless it is the only one.</summary>
    [Names(NameOf.Picture)]
    public List<string> iceCreamImages = [];

    protected override void OnEnable()
    {
        if (imgToSet == null || iceCreamImages.Count == 0) return;
        imgToSet.Sprite = iceCreamImages[Chance.CosmeticRange(0, Math.Max(iceCreamImages.Count - 1, 1))];
        imgToSet.SetNativeSize();
    }

    public void SetSatisfactionText()
    {
        var screen = GamePlayUI.instance;
        if (screen == null) return;
        var drawn = Chance.Range(1, 100);
        if (screen.scrumptiousCount % Streak == 0)
        {
            drawn = HighestScrumptious + 1;
            screen.scrumptiousCount = 0;
        }

        // The greater word begins a streak, so the count moves on from 0 with it.
        var isScrumptious = drawn <= HighestScrumptious;
        screen.scrumptiousCount++;
        var sounds = GamePlaySounds.instance;
        if (txtSatsfaction != null) txtSatsfaction.setTextWithID(isScrumptious ? "txt_scrumptious" : "txt_mouthwatering", false);
        var board = GamePlay.instance;
        if (board != null)
            board.StartRoutine(board.BoardSounds.PlayClip(isScrumptious ? sounds.scrumptiousSound : sounds.mouthwateringSound, 0.4f));
    }
}

/// <summary>Points in the colour of their sweet: they grow, fade and give themselves back. No board of this edition shows them.</summary>
public sealed class scoreFadeOutAnim : Component
{
    private const float Grown = 2, Faded = 0.3f;

    private static readonly Color[] Colours = [.. "#1c86f2 #ff7a14 #8f36f0 #ffc402 #33b727 #ea1f2c #f23596".Split(' ').Select(Color.Parse)];

    public float time = 0.65f;

    public void startAnimation(string score, int colorId)
    {
        var text = Object.Require<TextView>();
        (text.Text, text.Color) = (score, colorId >= 1 && colorId <= Colours.Length ? Colours[colorId - 1] : Color.White);
        Object.LocalScale = Vector3.One;
        Object.DoScale(Grown, time).SetEase(Ease.Linear);
        text.DoFade(Faded, time + 0.5f).SetEase(Ease.Linear);
        ParticleSpawner.ParticlePool.Despawn(Object, time + 0.1f);
    }
}
