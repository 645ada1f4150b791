using Xunit;

namespace Pelloria.Platform.Tests;

/// <summary>What the game relies on, whoever keeps the tables.</summary>
public sealed class TableContractTests
{
    private const string Profiles = "PL_UserProfile",
        Levels = "PL_LevelData",
        Slots = "PL_Tournamentslot";

    [Theory, Stores]
    public async Task A_row_comes_back_as_it_was_saved(string kind)
    {
        using var store = new Store(kind);
        var row = new Row
        {
            ["Unique_Id"] = store.Key,
            ["Gold"] = 12,
            ["UserName"] = "Zoë <b>\"\\ \n 雪",
            ["AvgAdsPerSession"] = Value.Of(0.25),
            ["Empty"] = "",
        };
        Assert.Null(await store.Tables.Load(Profiles, KeyOf(store)));
        await store.Tables.Save(Profiles, row);
        Assert.Equal(
            row.OrderBy(one => one.Key),
            (await store.Tables.Load(Profiles, KeyOf(store)))!.OrderBy(one => one.Key)
        );

        // No file takes such letters: a player with one would save nothing more.
        await store.Tables.Save(Profiles, new Row { ["Unique_Id"] = store.Key, ["UserName"] = "M\u0001o\uFFFF 🍬" });
        var page = await store.Tables.Query(Profiles, null, KeyOf(store));
        Assert.Equal(
            ["Mo 🍬", "Mo 🍬"],
            [(await store.Tables.Load(Profiles, KeyOf(store)))!.Text("UserName"), page.Rows[0].Text("UserName")]
        );

        // What the row does not carry stays; what is none goes.
        await store.Tables.Save(
            Profiles,
            new Row
            {
                ["Unique_Id"] = store.Key,
                ["Gold"] = 13,
                ["UserName"] = Value.None,
            }
        );
        var saved = (await store.Tables.Load(Profiles, KeyOf(store)))!;
        Assert.Equal(["AvgAdsPerSession", "Empty", "Gold", "Unique_Id"], saved.Keys.Order());
        Assert.Equal(13, saved.Number("Gold"));
        await store.Tables.Delete(Profiles, KeyOf(store));
        await store.Tables.Delete(Profiles, KeyOf(store));
        Assert.Null(await store.Tables.Load(Profiles, KeyOf(store)));
    }

    [Theory, Stores]
    public async Task Rows_must_be_new_or_exist_when_asked(string kind)
    {
        using var store = new Store(kind);
        var row = new Row { ["Unique_Id"] = store.Key, ["Gold"] = 1 };
        await Ends(Outcome.ConditionFailed, () => store.Tables.Save(Profiles, row, Must.Exist));
        await store.Tables.Save(Profiles, row, Must.BeNew);
        await Ends(Outcome.ConditionFailed, () => store.Tables.Save(Profiles, row, Must.BeNew));
        await store.Tables.Save(Profiles, row, Must.Exist);
    }

    [Theory, Stores]
    public async Task Numbers_are_raised_only_where_they_stand_and_added_anywhere(string kind)
    {
        using var store = new Store(kind);
        await Ends(Outcome.Refused, () => store.Tables.Update(Profiles, KeyOf(store), [Change.Raise("Gold")]));
        await store.Tables.Update(Profiles, KeyOf(store), [Change.Add("Gold", 5), Change.Set("UserName", "Mo")]);
        await store.Tables.Update(Profiles, KeyOf(store), [Change.Raise("Gold"), Change.Add("Blast_Tournament")]);
        await Ends(Outcome.Refused, () =>
            store.Tables.Update(Profiles, KeyOf(store), [Change.Raise("Gold"), Change.Raise("Missing")])
        );
        var row = (await store.Tables.Load(Profiles, KeyOf(store)))!;
        Assert.Equal(6, row.Number("Gold"));
        Assert.Equal(1, row.Number("Blast_Tournament"));
        Assert.Equal("Mo", row.Text("UserName"));

        // The makers may have written a counter as a text.
        await store.Tables.Update(Profiles, KeyOf(store), [Change.Set("Gold", "6")]);
        await store.Tables.Update(Profiles, KeyOf(store), [Change.Raise("Gold"), Change.Add("Blast_Tournament")]);
        row = (await store.Tables.Load(Profiles, KeyOf(store)))!;
        Assert.Equal(7, row.Number("Gold"));
        Assert.Equal(2, row.Number("Blast_Tournament"));
    }

    [Theory, Stores]
    public async Task Updates_happen_only_when_all_tests_hold(string kind)
    {
        using var store = new Store(kind);
        Task Try(params Test[] only) => store.Tables.Update(Profiles, KeyOf(store), [Change.Add("Gold", 1)], only);
        var isThere = new Test("Unique_Id", Comparison.Is, store.Key);
        await Ends(Outcome.ConditionFailed, () => Try(isThere));
        await Try();
        await Try(isThere, new Test("Gold", Comparison.AtLeast, 1), new Test("Missing", Comparison.Below, 1));
        await Ends(Outcome.ConditionFailed, () => Try(new Test("Missing", Comparison.Above, 0)));
        await Ends(Outcome.ConditionFailed, () => Try(new Test("UserName", Comparison.IsNot, "Mo")));
        await Ends(Outcome.ConditionFailed, () => Try(isThere, new Test("Gold", Comparison.Is, 7)));
        Assert.Equal(2, (await store.Tables.Load(Profiles, KeyOf(store)))!.Number("Gold"));
    }

    [Theory, Stores]
    public async Task Queries_give_the_highest_range_key_first_page_by_page(string kind)
    {
        using var store = new Store(kind, 3);
        await store.Tables.Put(
            Levels,
            [
                .. Enumerable
                    .Range(1, 12)
                    .Select(level => new Row
                    {
                        ["Unique_Id"] = store.Key,
                        ["LevelNo"] = level,
                        ["LevelScore"] = level * 10,
                    }),
            ]
        );
        var (levels, pages) = (new List<int>(), 0);
        Row? from = null;
        do
        {
            var page = await store.Tables.Query(Levels, null, new Row { ["Unique_Id"] = store.Key }, from);
            levels.AddRange(page.Rows.Select(row => row.Number("LevelNo")));
            from = page.Next;
            pages++;
        } while (from is not null);
        Assert.Equal(Enumerable.Range(1, 12).Reverse(), levels);
        Assert.Equal(5, pages);
    }

    [Theory, Stores]
    public async Task An_index_finds_the_players_of_a_slot(string kind)
    {
        using var store = new Store(kind, 2);
        var time = "1" + store.Key;
        foreach (
            var (name, league, score) in new[]
            {
                ("a", "Gold", 5),
                ("b", "Gold", 7),
                ("c", "Ruby", 9),
                ("d", "Gold", 1),
            }
        )
            await store.Tables.Save(
                Slots,
                new Row
                {
                    ["Unique_Id"] = name + store.Key,
                    ["Tournament_Id"] = "7",
                    ["SlotTime"] = time,
                    ["League"] = league,
                    ["Score"] = score,
                }
            );
        await store.Tables.Save(Slots, new Row { ["Unique_Id"] = "e" + store.Key, ["Tournament_Id"] = "7" });
        var found = new List<string>();
        Row? from = null;
        do
        {
            var page = await store.Tables.Query(
                Slots,
                "SlotTime-League-index",
                new Row { ["SlotTime"] = time, ["League"] = "Gold" },
                from
            );
            found.AddRange(page.Rows.Select(row => row.Text("Unique_Id")[..1]));
            from = page.Next;
        } while (from is not null);
        Assert.Equal(["a", "b", "d"], found.Order());
    }

    [Theory, Stores]
    public async Task A_scan_looks_at_every_row_and_gives_what_passes(string kind)
    {
        using var store = new Store(kind, 4);
        var table = "PL_TrophyTournament";
        var first = Random.Shared.Next(1, 1_000_000) * 100;
        string[] starts = ["2026-01-01 10:00:00", "2026-01-05 12:00:00", "2026-01-05 12:00:01", "2026-01-09 00:00:00"];
        await store.Tables.Put(
            table,
            [
                .. starts.SelectMany(
                    (start, number) =>
                        Enumerable
                            .Range(0, 3)
                            .Select(twin => new Row
                            {
                                ["Id"] = first + number * 3 + twin,
                                ["StartDate"] = start,
                                ["EndDate"] = twin == 0 ? "2026-01-05 12:00:00" : "2026-01-20 00:00:00",
                                ["Note"] = store.Key,
                            })
                ),
            ]
        );
        var ids = new List<int>();
        Row? from = null;
        do
        {
            var page = await store.Tables.Scan(
                table,
                from,
                new Test("StartDate", Comparison.AtMost, "2026-01-05 12:00:00"),
                new Test("EndDate", Comparison.Above, "2026-01-05 12:00:00"),
                new Test("Note", Comparison.Is, store.Key)
            );
            ids.AddRange(page.Rows.Select(row => row.Number("Id") - first));
            from = page.Next;
        } while (from is not null);
        Assert.Equal([1, 2, 4, 5], ids.Order());
    }

    [Theory, Stores]
    public async Task What_the_real_service_refuses_is_refused_everywhere(string kind)
    {
        using var store = new Store(kind);
        var tables = store.Tables;
        Row Slot(string time) =>
            new()
            {
                ["Unique_Id"] = store.Key,
                ["Tournament_Id"] = "1",
                ["SlotTime"] = time,
                ["League"] = "Gold",
            };
        Row Level(int number) => new() { ["Unique_Id"] = store.Key, ["LevelNo"] = number };
        await Ends(Outcome.Refused, () => tables.Load("PL_Nothing", KeyOf(store)));
        await Ends(Outcome.Refused, () => tables.Load(Profiles, new Row { ["Unique_Id"] = "" }));
        await Ends(Outcome.Refused, () => tables.Load(Levels, KeyOf(store)));
        await Ends(Outcome.Refused, () =>
            tables.Load(Levels, new Row { ["Unique_Id"] = store.Key, ["LevelNo"] = "1" })
        );
        await Ends(Outcome.Refused, () => tables.Save(Slots, Slot("")));
        await Ends(Outcome.Refused, () => tables.Save(Profiles, new Row { ["Unique_Id"] = store.Key, ["FB_Id"] = 7 }));
        await Ends(Outcome.Refused, () => tables.Put(Levels, []));
        await Ends(Outcome.Refused, () => tables.Put(Levels, [.. Enumerable.Range(1, 26).Select(Level)]));
        await Ends(Outcome.Refused, () => tables.Put(Levels, [Level(1), Level(1)]));
        await Ends(Outcome.Refused, () => tables.Query(Slots, "no-index", Slot("1")));
        await Ends(Outcome.Refused, () => tables.Update(Profiles, KeyOf(store), [Change.Set("Unique_Id", "x")]));
        Assert.Null(await tables.Load(Profiles, KeyOf(store)));
    }

    [Fact]
    public async Task Records_are_rows_by_the_names_of_their_members()
    {
        using var store = new Store("memory");
        await store.Tables.Save(
            Profiles,
            RowMapper.ToRow(
                new Sample
                {
                    PlayerId = "a",
                    Gold = 5,
                    Share = 0.1f,
                    IsOn = true,
                    UserName = "Mo",
                }
            )
        );
        await store.Tables.Save(Profiles, RowMapper.ToRow(new Sample { PlayerId = "a", Gold = 6 }));
        var row = (await store.Tables.Load(Profiles, new Row { ["Unique_Id"] = "a" }))!;
        Assert.Equal(["Gold", "IsOn", "Share", "Unique_Id"], row.Keys.Order());
        row["Gold"] = "many";
        row["Other"] = 1;
        var back = RowMapper.FromRow<Sample>(row);
        Assert.Equal("a", back.PlayerId);
        Assert.Equal(0, back.Gold);
        Assert.Equal("none", back.Kept);
    }

    private sealed class Sample
    {
        [Column("Unique_Id")]
        public string? PlayerId;

        public string? UserName;
        public int Gold;
        public readonly string Kept = "none";

        public float Share { get; set; }

        public bool IsOn { get; set; }
    }

    private static Row KeyOf(Store store) => new() { ["Unique_Id"] = store.Key };

    private static async Task Ends(Outcome expected, Func<Task> request) =>
        Assert.Equal(expected, (await Assert.ThrowsAsync<NotDoneException>(request)).Outcome);
}
