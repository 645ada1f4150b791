/*
 * Runs the same saves, updates, queries and scans against each kind of store, so that the tables
 * behave alike whichever one keeps them. A test opens a Store of the given kind, uses it through
 * its Tables, and disposes of it at the end. Stores may share tables, so rows carry the store's
 * own Key, either as their player or in another column. Requests.AssertFails tells a test that did
 * not hold (ConditionFailed) from a request that is not allowed (Refused), and Requests.ReadPages
 * follows Next until there is no further page. The last test turns records into rows and back
 * through RowMapper, in memory only.
 */
using Xunit;

namespace Pelloria.Platform.Tests;

/// <summary>
/// What the game relies on, whoever keeps the tables. Each test runs with every kind of store: see
/// <see cref="StoresAttribute"/>.
/// </summary>
public sealed class TableContractTests
{
    /// <summary>Tables whose keys are a player, a player and a level, a player and a tournament.</summary>
    private const string Profiles = "PL_UserProfile",
        Levels = "PL_LevelData",
        Slots = "PL_Tournamentslot";

    [Theory, Stores]
    public async Task A_row_comes_back_as_it_was_saved_last_until_it_is_deleted(string kind)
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
        // A missing row is null and no failure, both here before the first save and after the
        // deletes at the end.
        Assert.Null(await store.Tables.Load(Profiles, KeyOf(store)));
        await store.Tables.Save(Profiles, row);
        // Both sides are sorted by column name, because the order in which a store gives the
        // columns is not part of the contract.
        Assert.Equal(
            row.OrderBy(one => one.Key),
            (await store.Tables.Load(Profiles, KeyOf(store)))!.OrderBy(one => one.Key)
        );

        // No file takes such letters: a player with one would save nothing more.
        await store.Tables.Save(Profiles, new Row { ["Unique_Id"] = store.Key, ["UserName"] = "M\u0001o\uFFFF 🍬" });
        // A query without an index goes by the table's own key. Query and Load are both checked,
        // so neither may give back the letters that were taken out. The sweet lies outside the
        // basic plane and must survive as a whole pair.
        var page = await store.Tables.Query(Profiles, null, KeyOf(store));
        Assert.Equal("Mo 🍬", page.Rows[0].Text("UserName"));
        var saved = (await store.Tables.Load(Profiles, KeyOf(store)))!;
        Assert.Equal("Mo 🍬", saved.Text("UserName"));

        // What a saved row does not carry stays in the table; what it carries as none goes.
        var change = new Row
        {
            ["Unique_Id"] = store.Key,
            ["Gold"] = 13,
            ["UserName"] = Value.None,
        };
        await store.Tables.Save(Profiles, change);
        saved = (await store.Tables.Load(Profiles, KeyOf(store)))!;
        // UserName was carried as none and is gone. AvgAdsPerSession and Empty were not mentioned
        // and stay: a column with an empty text is still a column.
        Assert.Equal(["AvgAdsPerSession", "Empty", "Gold", "Unique_Id"], saved.Keys.Order());
        Assert.Equal(13, saved.Number("Gold"));

        // Deleting what is gone does no harm.
        await store.Tables.Delete(Profiles, KeyOf(store));
        await store.Tables.Delete(Profiles, KeyOf(store));
        Assert.Null(await store.Tables.Load(Profiles, KeyOf(store)));
    }

    [Theory, Stores]
    public async Task Rows_must_be_new_or_exist_when_asked(string kind)
    {
        using var store = new Store(kind);
        var row = new Row { ["Unique_Id"] = store.Key, ["Gold"] = 1 };
        // This failure must not leave a row behind, or the save with Must.BeNew that follows would
        // fail too.
        await Requests.AssertFails(Outcome.ConditionFailed, () => store.Tables.Save(Profiles, row, Must.Exist));
        await store.Tables.Save(Profiles, row, Must.BeNew);
        await Requests.AssertFails(Outcome.ConditionFailed, () => store.Tables.Save(Profiles, row, Must.BeNew));
        await store.Tables.Save(Profiles, row, Must.Exist);
    }

    [Theory, Stores]
    public async Task Numbers_are_raised_only_where_they_stand_and_added_anywhere(string kind)
    {
        // If one change of several cannot be made, none is.
        using var store = new Store(kind);
        // Increment needs a number that is already there, and here not even the row exists.
        await Requests.AssertFails(Outcome.Refused, () =>
            store.Tables.Update(Profiles, KeyOf(store), [Change.Increment("Gold")])
        );
        // AddOrCreate makes both the row and the column, so Gold begins at 5.
        await store.Tables.Update(
            Profiles,
            KeyOf(store),
            [Change.AddOrCreate("Gold", 5), Change.Set("UserName", "Mo")]
        );
        // Without an amount one is added: Gold goes from 5 to 6, and Blast_Tournament begins at 1.
        await store.Tables.Update(
            Profiles,
            KeyOf(store),
            [Change.Increment("Gold"), Change.AddOrCreate("Blast_Tournament")]
        );
        // Gold could be raised, but Missing could not. The whole update is refused, so Gold is
        // still 6 below, not 7.
        await Requests.AssertFails(Outcome.Refused, () =>
            store.Tables.Update(Profiles, KeyOf(store), [Change.Increment("Gold"), Change.Increment("Missing")])
        );
        var row = (await store.Tables.Load(Profiles, KeyOf(store)))!;
        Assert.Equal(6, row.Number("Gold"));
        Assert.Equal(1, row.Number("Blast_Tournament"));
        Assert.Equal("Mo", row.Text("UserName"));

        // The makers may have written a counter as a text.
        await store.Tables.Update(Profiles, KeyOf(store), [Change.Set("Gold", "6")]);
        // The text "6" counts as the number 6 and becomes 7, while Blast_Tournament goes from 1 to
        // 2.
        await store.Tables.Update(
            Profiles,
            KeyOf(store),
            [Change.Increment("Gold"), Change.AddOrCreate("Blast_Tournament")]
        );
        row = (await store.Tables.Load(Profiles, KeyOf(store)))!;
        Assert.Equal(7, row.Number("Gold"));
        Assert.Equal(2, row.Number("Blast_Tournament"));
    }

    [Theory, Stores]
    public async Task Updates_happen_only_when_all_tests_hold(string kind)
    {
        using var store = new Store(kind);
        var isThere = new Test("Unique_Id", Comparison.Is, store.Key);
        // AddOrCreate would make the row by itself. The test on the key column is what keeps an
        // update from creating a player who is not there.
        await Requests.AssertFails(Outcome.ConditionFailed, () => AddCoin(isThere));
        await AddCoin();
        // A column that is absent passes "below 1", and fails "above 0" in the next request. Gold
        // is 1 at this point and becomes 2.
        await AddCoin(isThere, new Test("Gold", Comparison.AtLeast, 1), new Test("Missing", Comparison.Below, 1));
        await Requests.AssertFails(Outcome.ConditionFailed, () => AddCoin(new Test("Missing", Comparison.Above, 0)));
        // The row has no UserName, and yet IsNot does not hold: an absent column fails this test
        // too.
        await Requests.AssertFails(Outcome.ConditionFailed, () =>
            AddCoin(new Test("UserName", Comparison.IsNot, "Mo"))
        );
        await Requests.AssertFails(Outcome.ConditionFailed, () => AddCoin(isThere, new Test("Gold", Comparison.Is, 7)));
        // Two of the six requests went through, so 2 also shows that the refused ones added
        // nothing.
        Assert.Equal(2, (await store.Tables.Load(Profiles, KeyOf(store)))!.Number("Gold"));

        Task AddCoin(params Test[] only) =>
            store.Tables.Update(Profiles, KeyOf(store), [Change.AddOrCreate("Gold", 1)], only);
    }

    [Theory, Stores]
    public async Task Queries_give_the_highest_range_key_first_page_by_page(string kind)
    {
        using var store = new Store(kind, pageSize: 3);
        var rows = Enumerable
            .Range(1, 12)
            .Select(level => new Row
            {
                ["Unique_Id"] = store.Key,
                ["LevelNo"] = level,
                ["LevelScore"] = level * 10,
            });
        await store.Tables.ReplaceRows(Levels, [.. rows]);

        var pages = await Requests.ReadPages(from => store.Tables.Query(Levels, null, KeyOf(store), from));
        var found = pages.SelectMany(page => page.Rows).Select(row => row.Number("LevelNo"));
        // Not sorted before comparing, unlike in the tests below: the order from 12 down to 1 is
        // itself what is promised, also across pages.
        Assert.Equal(Enumerable.Range(1, 12).Reverse(), found);
        // The last one is empty.
        Assert.Equal(12 / 3 + 1, pages.Count);
    }

    [Theory, Stores]
    public async Task An_index_finds_the_players_of_a_slot(string kind)
    {
        using var store = new Store(kind, pageSize: 2);
        var time = "1" + store.Key;
        await SavePlace("ann", "Gold", 5);
        await SavePlace("ben", "Gold", 7);
        await SavePlace("cy", "Ruby", 9);
        await SavePlace("dora", "Gold", 1);
        // Without a slot she is not in the index.
        await store.Tables.Save(Slots, new Row { ["Unique_Id"] = "eve " + store.Key, ["Tournament_Id"] = "7" });

        // Three players match and a page holds two, so the index has to be read across a page
        // border as well.
        var slot = new Row { ["SlotTime"] = time, ["League"] = "Gold" };
        var pages = await Requests.ReadPages(from => store.Tables.Query(Slots, "SlotTime-League-index", slot, from));
        var found = pages.SelectMany(page => page.Rows).Select(row => row.Text("Unique_Id").Split(' ')[0]);
        // Only who is found counts here. The names are sorted, so a store may give them in any
        // order.
        Assert.Equal(["ann", "ben", "dora"], found.Order());

        Task SavePlace(string name, string league, int score) =>
            store.Tables.Save(
                Slots,
                new Row
                {
                    ["Unique_Id"] = $"{name} {store.Key}",
                    ["Tournament_Id"] = "7",
                    ["SlotTime"] = time,
                    ["League"] = league,
                    ["Score"] = score,
                }
            );
    }

    [Theory, Stores]
    public async Task A_scan_looks_at_every_row_and_gives_what_passes(string kind)
    {
        using var store = new Store(kind, pageSize: 4);
        const string table = "PL_TrophyTournament",
            now = "2026-01-05 12:00:00",
            later = "2026-01-20 00:00:00";
        // Other tests may use the same table.
        var first = Random.Shared.Next(1, 1_000_000) * 100;

        // For each start there are three events: one that ends now, and two that end later.
        string[] starts = ["2026-01-01 10:00:00", now, "2026-01-05 12:00:01", "2026-01-09 00:00:00"];
        // Ids count up from a random multiple of 100. Twelve events stay within their own hundred,
        // and taking away the first id gives 0 to 11 again.
        List<Row> events = [];
        foreach (var start in starts)
            foreach (var end in (string[])[now, later, later])
                events.Add(
                    new Row
                    {
                        ["Id"] = first + events.Count,
                        ["StartDate"] = start,
                        ["EndDate"] = end,
                        ["Note"] = store.Key,
                    }
                );
        await store.Tables.ReplaceRows(table, events);

        // An event that starts exactly now runs, and one that ends exactly now does not. The test
        // on Note keeps out rows that other tests left in the table.
        Test[] runsNow =
        [
            new("StartDate", Comparison.AtMost, now),
            new("EndDate", Comparison.Above, now),
            new("Note", Comparison.Is, store.Key),
        ];
        var pages = await Requests.ReadPages(from => store.Tables.Scan(table, from, runsNow));
        var found = pages.SelectMany(page => page.Rows).Select(row => row.Number("Id") - first);
        // Each start takes three ids, the first of which ends now. Starts before now and at now
        // give 0 to 5; without 0 and 3, which end now, 1, 2, 4 and 5 remain. Ids from 6 on start
        // too late.
        Assert.Equal([1, 2, 4, 5], found.Order());
    }

    [Theory, Stores]
    public async Task What_the_real_service_refuses_is_refused_everywhere(string kind)
    {
        using var store = new Store(kind);
        var tables = store.Tables;

        // No such table, empty and incomplete keys, values of the wrong kind.
        await Requests.AssertFails(Outcome.Refused, () => tables.Load("PL_Nothing", KeyOf(store)));
        await Requests.AssertFails(Outcome.Refused, () => tables.Load(Profiles, new Row { ["Unique_Id"] = "" }));
        // Levels has a key of two columns, and the player alone is not enough to load a row.
        await Requests.AssertFails(Outcome.Refused, () => tables.Load(Levels, KeyOf(store)));
        // LevelNo must be a number; the text "1" is not taken for one, unlike a counter in an
        // update.
        await Requests.AssertFails(Outcome.Refused, () =>
            tables.Load(Levels, new Row { ["Unique_Id"] = store.Key, ["LevelNo"] = "1" })
        );
        // SlotTime is no part of the table's own key but of its index, and may not be empty
        // either.
        await Requests.AssertFails(Outcome.Refused, () => tables.Save(Slots, Slot("")));
        await Requests.AssertFails(Outcome.Refused, () =>
            tables.Save(Profiles, new Row { ["Unique_Id"] = store.Key, ["FB_Id"] = 7 })
        );

        // Rows are put together, up to 25 and each once.
        await Requests.AssertFails(Outcome.Refused, () => tables.ReplaceRows(Levels, []));
        // 26 is the first count above the limit.
        await Requests.AssertFails(Outcome.Refused, () =>
            tables.ReplaceRows(Levels, [.. Enumerable.Range(1, 26).Select(Level)])
        );
        await Requests.AssertFails(Outcome.Refused, () => tables.ReplaceRows(Levels, [Level(1), Level(1)]));

        // An update may not change the column by which its row is found.
        await Requests.AssertFails(Outcome.Refused, () =>
            tables.Update(Profiles, KeyOf(store), [Change.Set("Unique_Id", "x")])
        );
        await Requests.AssertFails(Outcome.Refused, () => tables.Query(Slots, "no-index", Slot("1")));
        // The refused save and the refused update were both for this player, and neither may have
        // left a row.
        Assert.Null(await tables.Load(Profiles, KeyOf(store)));

        Row Slot(string time) =>
            new()
            {
                ["Unique_Id"] = store.Key,
                ["Tournament_Id"] = "1",
                ["SlotTime"] = time,
                ["League"] = "Gold",
            };

        Row Level(int number) => new() { ["Unique_Id"] = store.Key, ["LevelNo"] = number };
    }

    [Fact]
    public async Task Records_are_rows_by_the_names_of_their_members()
    {
        using var store = new Store("memory");
        var full = new Sample
        {
            PlayerId = "a",
            Gold = 5,
            Share = 0.1f,
            IsOn = true,
            UserName = "Mo",
        };
        await store.Tables.Save(Profiles, RowMapper.ToRow(full));

        // This one has no name, and so the row loses its own.
        await store.Tables.Save(Profiles, RowMapper.ToRow(new Sample { PlayerId = "a", Gold = 6 }));
        var row = (await store.Tables.Load(Profiles, new Row { ["Unique_Id"] = "a" }))!;
        // Share and IsOn were not set and are still written with their defaults; only the missing
        // name removes a column. Kept is read-only and does not become a column.
        Assert.Equal(["Gold", "IsOn", "Share", "Unique_Id"], row.Keys.Order());

        // What cannot be read, and what the record does not know, leaves it as it is.
        row["Gold"] = "many";
        row["Other"] = 1;
        // Gold stays at 0 because "many" is no number, and Other has no member to go to. Neither
        // makes the reading fail.
        var back = RowMapper.FromRow<Sample>(row);
        Assert.Equal("a", back.PlayerId);
        Assert.Equal(0, back.Gold);
        Assert.Equal("none", back.Kept);
    }

    /// <summary>
    /// Has fields as well as properties, since the mapper must handle both.
    /// </summary>
    private sealed class Sample
    {
        /// <summary>
        /// The row uses this name in place of the member's own, in both directions.
        /// </summary>
        [Column("Unique_Id")]
        public string? PlayerId;

        public string? UserName;
        public int Gold;
        public readonly string Kept = "none";

        public float Share { get; set; }

        public bool IsOn { get; set; }
    }

    /// <summary>
    /// This is the whole key of Profiles. For Levels it is only the first part: enough to query all
    /// levels of a player, but not to load one.
    /// </summary>
    private static Row KeyOf(Store store) => new() { ["Unique_Id"] = store.Key };
}
