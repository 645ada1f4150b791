using System.Numerics;
using System.Text.RegularExpressions;
using Pelloria.Engine;
using Pelloria.Game;
using Xunit;

namespace Pelloria.Desktop.Tests;

/// <summary>
/// Looks through the texts of all languages for what translators would like to know: texts that are missing, lack
/// something that the English text has, or are too long for their place.
/// </summary>
[Collection("content folder")]
public sealed partial class LanguageTests : IDisposable
{
    /// <summary>
    /// Texts that code puts into a label: the template, the label in it, and the beginning of their ids. Nothing tells
    /// when a row is missing: then nobody notices that such a text is too long.
    /// </summary>
    private static readonly (string Template, string Label, string Ids)[] SetByCode =
    [
        ("GamePlay/HelpBox1", "HelpText", "help_"),
        ("UIScreeens/HowToPlay", "Window/txt-page", "howto_"),
        ("UIScreeens/HowToPlay", "Window/txt-page", "help_"),
        ("Interface/WrittenWord", "letters", "praise-"),
        ("UIScreeens/PowerPurchase_Gameplay", "Window/offers/layer-3/img-offer/txt_offer", "txt_offerSave"),
        ("Services/Purchase", "Window/txt-product", "product_"),
        ("Services/LogIn", "join/Window/txt-join", "txt_joinText"),
        ("Services/LogIn", "join/Window/txt-join", "txt_joinO"),
        ("Services/Letter", "Window/txt-subject", "letter_addressTitle"),
        ("Services/Letter", "Window/txt-subject", "letter_passwordTitle"),
        ("Services/Letter", "Window/txt-text", "letter_"),
        ("UIScreeens/CommonPopup", "Window/txt-content", "msg_"),
        ("UIScreeens/CommonPopup", "Window/txt-content", "txtPurchaseFailed"),
        ("UIScreeens/LevelTournament_5_QuitConfirm", "Window/txt-content", "txt_quitFive"),
        ("UIScreeens/Level-Objective", "Window/msg", "txtLevelObj"),
        ("UIScreeens/Level-Objective", "Window/msg", "txtReleaseFromCage"),
        ("UIScreeens/League_Entry_Star", "Window/txt-content", "title_Star"),
        ("UIScreeens/League_Entry_Blast", "Window/txt-content", "title_Blast"),
        ("UIScreeens/StarTournament_Help", "box/txt-help", "txt_STR_Tournament_Help"),
        ("UIScreeens/Tournament_winner", "Window/txt-points", "txt_rewardForWinner"),
        ("UIScreeens/SuperSaleShopScreen", "Window/txt-offertime", "txt_specialoffertime"),
        ("UIScreeens/ThemeSale_nonPaying", "Window/txt-coins", "txt_coins"),
        ("UIScreeens/RemoveAdsInfoPopup", "Window/txt-content", "txtRewardedAds"),
        ("Interface/LoadingTip", "tip/txt-desc", "tip_"),
        ("UIScreeens/LevelComplete", "LevelComplete-Content/MainContent/Top-Panel/Image-Header/Text", "txt_levelComplete"),
    ];

    /// <summary>A font size. Texts that need more room may shrink to this.</summary>
    private const float SmallestToRead = 17;

    private readonly Stage stage;

    static LanguageTests()
    {
        StaticState.Watch(typeof(GameSwitches).Assembly);
        Templates.RegisterComponents(typeof(GameSwitches).Assembly);
    }

    public LanguageTests() => stage = new Stage(StageOptions.Test);

    public void Dispose() => stage.Dispose();

    public static TheoryData<string> Codes => [.. LanguageCodes];

    private static IEnumerable<string> LanguageCodes =>
        GameData.Load<LocaleData>("Locale")!.Languages.Select(one => one.Code);

    [Theory]
    [MemberData(nameof(Codes))]
    public void Each_language_has_every_text_whole_and_in_its_own_letters(string code)
    {
        var english = TextTable.Read(TextTable.PathOf("EN"));
        var table = TextTable.Read(TextTable.PathOf(code));
        Assert.Null(table.Fault);
        var file = File.ReadAllText(ContentFolder.At($"strings/{TextTable.PathOf(code)}.xml"));
        var idsInFile = Ids().Matches(file).Select(match => match.Groups["id"].Value);
        List<string> faults =
        [
            .. english.ById.Keys.Except(table.ById.Keys).Select(id => $"{id} is missing"),
            .. table.ById.Keys.Except(english.ById.Keys).Select(id => $"{id} is asked for by nobody"),
            .. idsInFile
                .GroupBy(id => id)
                .Where(same => same.Count() > 1)
                .Select(same => $"{same.Key} stands there twice"),
        ];
        foreach (var (id, text) in table.InOrder)
        {
            if (!english.ById.TryGetValue(id, out var original))
                continue;
            if (Kept(original) != Kept(text))
                faults.Add($"{id} has \"{Kept(text)}\" where the English text has \"{Kept(original)}\"");

            // A letter's title also names its file.
            var isFileName =
                id.StartsWith("letter_", StringComparison.Ordinal) && id.EndsWith("Title", StringComparison.Ordinal);
            if (isFileName && text.IndexOfAny([.. "<>:\"/\\|?*\n"]) >= 0)
                faults.Add($"{id} has marks that a disk refuses");

            var strange = string.Concat(
                text.Where(letter => letter != '\n' && !BuiltInFace.Shared.TryFind(letter, out _)).Distinct()
            );
            if (strange.Length > 0)
                faults.Add($"{id} has letters that the game does not draw: {strange}");
        }

        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    [Fact]
    public void Every_text_fits_into_its_place()
    {
        var labels = Labels().ToList();
        Assert.True(labels.Count > 100);
        var shaper = new TextShaper();
        List<string> faults = [];
        foreach (var code in LanguageCodes)
        {
            var texts = TextTable.ReadLanguage(code).ById;
            foreach (var (path, id, label) in labels)
            {
                label.Text = texts[id];
                var shown = new CachedTextLayout();
                shown.Update(label, shaper);
                var needed = shown.Layout.Size * shown.FontSize;
                var room = label.Object.Rect!.Size;
                var isTooLarge = needed.X > room.X * 1.01f || needed.Y > room.Y * 1.01f;
                var isTooSmallToRead = shown.FontSize < Math.Min(SmallestToRead, label.FontSize);
                if (isTooLarge || isTooSmallToRead)
                    faults.Add(
                        $"{code} {id} in {path}: {needed.X:0} x {needed.Y:0} in {room.X:0} x {room.Y:0} in size {shown.FontSize:0}, \"{label.Text}\""
                    );
            }
        }

        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>The loading screen is gone in less than two seconds, so one line has to do.</summary>
    [Fact]
    public void The_loading_screen_says_what_can_be_read_in_a_moment()
    {
        var window = new SceneObject("window");
        window.GetOrAddRect().SetSize(new Vector2(720, 1280));
        var label = Templates
            .Load("Interface/LoadingTip")!
            .Spawn(window, active: false)
            .Require("tip/txt-desc")
            .Require<TextView>();
        var ids = GameData
            .Load<GameTips>("LoadingHints")!
            .All.Where(tip => tip.Levels.Length > 0)
            .Select(tip => tip.TextId)
            .Distinct()
            .ToList();
        var shaper = new TextShaper();
        List<string> faults = [];
        foreach (var code in LanguageCodes)
        {
            var texts = TextTable.ReadLanguage(code).ById;
            foreach (var id in ids)
            {
                label.Text = texts[id];
                var shown = new CachedTextLayout();
                shown.Update(label, shaper);
                if (shown.Layout.Size.Y > Face.LineHeight * 1.01f)
                    faults.Add($"{code} {id} needs more than one line: \"{label.Text}\"");
            }
        }

        Assert.True(ids.Count > 0 && faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>
    /// What a text must have in every language: the places that code fills in, colours, line ends and blanks at the
    /// ends.
    /// </summary>
    private static string Kept(string text) =>
        string.Join(' ', Marks().Matches(text).Select(m => m.Value.Replace("\n", "line end")).Order());

    /// <summary>All labels of the game with each text that may stand in them. Path is that of the template.</summary>
    private static IEnumerable<(string Path, string Id, TextView Label)> Labels()
    {
        var window = new SceneObject("window");
        window.GetOrAddRect().SetSize(new Vector2(720, 1280));
        var ids = TextTable.Read(TextTable.PathOf("EN")).ById.Keys;
        foreach (var path in Templates.All)
        {
            var made = Templates.Load(path)!.Spawn(window, active: false);
            foreach (var text in made.GetAllInChildren<LocaleLabel>(true))
            {
                WidenToLimit(text.Object);
                var mustFit = text.TextId.Length > 0 && !GrowsWithText(text.Object);
                if (mustFit && text.Object.Get<TextView>() is { } label)
                    yield return (path, text.TextId, label);
            }

            foreach (var (_, name, start) in SetByCode.Where(one => one.Template == path))
                foreach (var id in ids.Where(id => id.StartsWith(start, StringComparison.Ordinal)))
                    yield return (path, id, made.Require(name).Require<TextView>());
        }
    }

    /// <summary>
    /// Some labels grow with their texts up to a limit, once the game lays out their row. They get all that width here.
    /// </summary>
    private static void WidenToLimit(SceneObject label)
    {
        if (label.Get<LayoutItem>() is { MaxWidth: > 0 and var limit })
            label.Rect!.SetSize(label.Rect.Size with { X = limit });
    }

    /// <summary>The label gets as much width as it needs: every text fits.</summary>
    private static bool GrowsWithText(SceneObject label)
    {
        var hasLimit = label.Get<LayoutItem>() is { MaxWidth: > 0 };
        var isInGrowingRow = label.Parent!.Get<HorizontalLayout>() is { ControlWidth: true };
        return !hasLimit && (label.Rect is null || isInGrowingRow);
    }

    [GeneratedRegex("""##:##:##|#+|\{\d\}|</?\w+[^>]*>|\n|^ | $""")]
    private static partial Regex Marks();

    [GeneratedRegex("""<string name="(?<id>[^"]+)">""")]
    private static partial Regex Ids();
}
