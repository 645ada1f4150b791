using System.Numerics;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Desktop.Tests;

/// <summary>
/// How texts are laid out: their marks for colours, their direction, their lines, and the size in which they fit. A
/// shaper makes pieces of a text, a layout puts them into lines. Widths are in shares of the font size.
/// </summary>
[Collection("content folder")]
public sealed class TextTests
{
    private static List<TextPiece> Shape(string text) => new TextShaper().Shape(text, richText: true, fontSize: 30);

    /// <param name="coloured">The places of the letters that have a colour, each as its last digit.</param>
    [Theory]
    [InlineData("a <color=#ff0000>b</color> c", "a b c", "2")]
    [InlineData("1 < 2 and <i>x</i> > y", "1 < 2 and x > y", "")]
    [InlineData("<unknown=3>a</unknown>", "<unknown=3>a</unknown>", "")]
    [InlineData("<size=30>a<color=#00f>b</color></size>c", "abc", "1")]
    [InlineData("open <color=#ff0000>to the end", "open to the end", "5678901234")]
    public void Marks_colour_what_is_between_them(string text, string plain, string coloured)
    {
        var (read, styles) = RichTextParser.Read(text);
        Assert.Equal(plain, read);
        Assert.Equal(
            coloured,
            string.Concat(styles.Index().Where(s => s.Item.Color is not null).Select(s => s.Index % 10))
        );
    }

    /// <summary>Latin letters run to the right, א and ב to the left. Numbers run to the right among either.</summary>
    /// <param name="levels">For each character: 0 is rightward, 1 leftward, 2 rightward in a leftward text.</param>
    [Theory]
    [InlineData("ab 12", "00000")]
    [InlineData("אב 12", "11122")]
    [InlineData("אב 1,250 א", "1112222211")]
    [InlineData("ab אב cd", "00011000")]
    [InlineData("אב ab (א)", "111221111")]
    [InlineData("ab אב 12", "00011122")]
    public void Each_character_knows_its_direction(string text, string levels) =>
        Assert.Equal(levels, string.Concat(TextDirection.FindLevels(text)));

    [Theory]
    [InlineData("one two three", 2.5f, 3)]
    [InlineData("one two three", 100, 1)]
    [InlineData("one\ntwo\n", 100, 3)]
    [InlineData("unbreakable", 1, 1)]
    [InlineData("", 100, 1)]
    public void Lines_end_between_words(string text, float width, int lines)
    {
        var layout = new TextLayout();
        layout.Arrange(Shape(text), width, 1, TextAlign.Center);
        Assert.Equal(lines * Face.LineHeight, layout.Size.Y, 3);
        Assert.Equal(text.Count(char.IsLetter), layout.Letters.Count);
        // Centred lines lie evenly about their anchor.
        if (lines == 1 && text.Length > 0)
            Assert.InRange(layout.Letters[0].X, -layout.Size.X / 2 - 0.01f, -layout.Size.X / 2 + 0.01f);
    }

    [Theory]
    [InlineData("11:11:11", "00:48:25", true)]
    [InlineData("in 1:11", "in 0:47", true)]
    [InlineData("1,171", "2,083", false)]
    public void Clocks_keep_their_width_as_they_run_and_other_numbers_do_not(string one, string other, bool isAsWide)
    {
        Assert.Equal(isAsWide, WidthAndColons(one).SequenceEqual(WidthAndColons(other)));

        // The width of the text, and where its colons stand.
        static List<float> WidthAndColons(string text)
        {
            var layout = new TextLayout();
            layout.Arrange(Shape(text), 100, 1, TextAlign.Center);
            var letters = text.Replace(" ", "");
            var colons = layout.Letters.Where((_, i) => letters[i] == ':');
            return [layout.Size.X, .. colons.Select(letter => MathF.Round(letter.X, 4))];
        }
    }

    /// <param name="text">Its lines may be as wide as "aaaa aaaa aaaa".</param>
    /// <param name="letters">So many stand in each line.</param>
    [Theory]
    [InlineData("aaaa aaaa aaaa a", TextAlign.Left, "12 1")]
    [InlineData("aaaa aaaa aaaa a", TextAlign.Center, "8 5")]
    [InlineData("aaaa\naaaa aaaa aaaa a", TextAlign.Center, "4 8 5")]
    [InlineData("aaaaaaaaaaaaaaaaaa a a", TextAlign.Center, "18 2")]
    public void Centred_lines_are_of_similar_length(string text, TextAlign align, string letters)
    {
        var layout = new TextLayout();
        layout.Arrange(Shape("aaaa aaaa aaaa"), 100, 1, align);
        layout.Arrange(Shape(text), layout.Size.X, 1, align);
        Assert.Equal(
            letters,
            string.Join(' ', layout.Letters.GroupBy(letter => letter.Y).Select(line => line.Count()))
        );
    }

    /// <summary>
    /// If it takes no more lines, none ends between "day" and "250", "bane" and "3", "It" and "waits", "quebre-" and
    /// "a", or "the" and "lowest".
    /// </summary>
    /// <param name="lines">The text, with "/" where its lines should end.</param>
    /// <param name="widest">The lines may be as wide as this.</param>
    [Theory]
    [InlineData("You have reached / day 250. This is for you!", "day 250. This is for you!")]
    [InlineData("Jeg har lige klaret bane 3 / i Pelloria fra Talmesh.", "Jeg har lige klaret bane 3 i")]
    [InlineData("aaaa aaaa aaaa aaaa 3 aaaa / aaaa aaaa aaaa aaaa", "aaaa aaaa aaaa aaaa 3 aaaa")]
    [InlineData("Each of these days / brings a bonus. / It waits for you!", "Each of these days br")]
    [InlineData(
        "You got 15 coins! / Your friends are on the map, / and your progress is safe.",
        "You got 15 coins! Your friends"
    )]
    [InlineData(
        "Combine três vezes ao lado / da bola ou quebre-a / com uma só explosão!",
        "lado da bola ou quebre-a com"
    )]
    [InlineData("Bring the golden cup down / to the lowest row of this board", "to the lowest row of this board by")]
    [InlineData(
        "Ein Streich neben der Kiste, / und die Bonbons fliegen zum Ziel",
        "und die Bonbons fliegen zum Ziel so"
    )]
    [InlineData("aaa aaa aaa. Aaa / aaaaaaaaaaaaaaa", "aaa aaa aaa. Aaa")]
    [InlineData("aaa aaa aaa. Aaa\naaa", "aaa aaa aaa. Aaa")]
    [InlineData("Aaa. Aaa / aaaaaaaaaaaaaaa \naaa", "Aaa. Aaa aa")]
    public void Centred_lines_keep_together_what_belongs_together(string lines, string widest)
    {
        var layout = new TextLayout();
        layout.Arrange(Shape(widest), 100, 1, TextAlign.Left);
        layout.Arrange(Shape(lines.Replace("/ ", "")), layout.Size.X, 1, TextAlign.Center);
        Assert.Equal(
            lines.Split('/', '\n').Select(line => line.Count(letter => letter != ' ')),
            layout.Letters.GroupBy(letter => letter.Y).Select(line => line.Count())
        );
    }

    /// <summary>
    /// Widths that are added in another order differ by a trifle. For one text in a million, that once put all of it
    /// into one line.
    /// </summary>
    [Fact]
    public void Lines_that_only_just_fit_still_do_when_they_end_elsewhere()
    {
        var pieces = Shape("The treasure is full again. Harder levels lead to it: they open when the time is up.");
        var left = new TextLayout();
        var centred = new TextLayout();
        // Letters are so many hundredths wide, and a line may be longer than its width by a thousandth: it only just
        // fits into these widths, or only just doesn't.
        for (var hundredths = 300; hundredths < 1300; hundredths++)
            for (var millionths = 0; millionths < 6; millionths++)
            {
                var width = hundredths / 100f - 0.001f + millionths * 1e-6f;
                left.Arrange(pieces, width, 1, TextAlign.Left);
                centred.Arrange(pieces, width, 1, TextAlign.Center);
                Assert.Equal((width, left.Size.Y), (width, centred.Size.Y));
                Assert.InRange(centred.Size.X, 0, Math.Max(width, left.Size.X) + 0.01f);
            }
    }

    [Fact]
    public void Leftward_words_change_places_with_each_other_but_numbers_stay_whole()
    {
        // Pieces stand for words of one letter each: "A B 12" where A and B run leftward is seen as "12 B A".
        const byte leftward = 1,
            number = 2;
        var layout = new TextLayout();
        layout.Arrange(
            [Word(leftward, 1), Word(leftward, 2), Word(number, 3), Word(number, 4)],
            100,
            1,
            TextAlign.Left
        );
        Assert.Equal([3, 4, 2, 1], layout.Letters.Select(letter => (int)letter.Number));

        static TextPiece Word(byte level, ushort letter) =>
            new()
            {
                Level = level,
                Width = 1,
                Glyphs = [new Glyph(BuiltInFace.Shared, letter, 0, 0)],
            };
    }

    [Fact]
    public void The_caret_goes_on_to_the_left_over_a_blank_at_the_end_of_a_Hebrew_name()
    {
        var layout = new TextLayout();
        layout.Arrange([Piece(start: 0, isGap: false), Piece(start: 1, isGap: true)], 100, 1, TextAlign.Left);
        List<Vector2> places = [];
        layout.FindCaretPositions(places);
        Assert.Equal([1, 0, -1], places.Select(place => place.X));

        static TextPiece Piece(int start, bool isGap) =>
            new()
            {
                Level = 1,
                Width = 1,
                Start = start,
                Length = 1,
                IsGap = isGap,
            };
    }

    [Fact]
    public void Texts_that_do_not_fit_shrink_to_their_smallest_size()
    {
        using var stage = new Stage(StageOptions.Test);
        var item = new SceneObject("text");
        item.GetOrAddRect().SetSize(new Vector2(200, 60));
        var view = item.Add<TextView>();
        view.Text = "A rather long line of text";
        var shown = new CachedTextLayout();
        var shaper = new TextShaper();

        // Without a smallest size it keeps its own, which is 32.
        Assert.Equal(32, SizeWith(smallest: 0, wrap: false));
        Assert.Equal(25, SizeWith(smallest: 25, wrap: false));
        var size = SizeWith(smallest: 5, wrap: false);
        Assert.Equal(200, shown.Layout.Size.X * size, 1);

        // On two lines there is more room.
        Assert.InRange(SizeWith(smallest: 5, wrap: true), size, 32);
        Assert.True(shown.Layout.Size.Y * shown.FontSize <= 60.1f);

        float SizeWith(float smallest, bool wrap)
        {
            view.MinFontSize = smallest;
            view.Wrap = wrap;
            shown.Update(view, shaper);
            return shown.FontSize;
        }
    }

    [Fact]
    public void Numbers_that_count_keep_their_width()
    {
        var shaper = new TextShaper();
        Assert.NotEqual(Width("20"), Width("21"));
        Assert.Equal(Width("20", equalDigits: true), Width("21", equalDigits: true));
        // Times do so by themselves.
        Assert.Equal(Width("0:20"), Width("0:11"));

        float Width(string text, bool equalDigits = false) =>
            shaper.Shape(text, richText: true, fontSize: 30, equalDigits)[0].Width;
    }
}
