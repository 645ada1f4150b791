namespace Pelloria.Desktop;

/// <summary>
/// Articles, prepositions and the like. They belong to what follows, so lines should rather not end with them.
/// </summary>
internal static class SmallWords
{
    /// <summary>A row for each language that has such words. All of them count in every language.</summary>
    private static readonly string[] Rows =
    [
        /* EN */ "a an and as at beside by each every for from if in into its my of on or than that the their to until when with your",
        /* FR */ "à au aux avec ce ces cet cette chaque dans de des du en et la le les leur ne ou par pour que qui sa sans ses si son sur ta tes ton un une vos votre",
        /* DA */ "af at de den der det din dine dit en et eller for fra hver hvert i med når og om på som til ved",
        /* DE */ "am an auf aus bei beim bis das dein deine dem den der des die durch ein eine einem einen einer eines für im in ins jede jeden jeder jedes mit nach neben oder ohne über um und vom von vor wenn zu zum zur",
        /* ES */ "a al cada con de del desde e el en hasta la las lo los o para por que se si sin sobre su sus tu tus un una y",
        /* IT */ "a ad agli ai al alla alle allo che con da dal dalla degli dei del della delle dello di e ed fino gli i il in la le lo nei nel nella ogni o per se senza su sul sulla tra tua tue tuo tuoi un una uno",
        /* NL */ "aan als bij de door een elk elke en het in je met naar naast of om op te tot uit van voor zonder",
        /* PT */ "à ao aos as às até cada com da das de do dos e em na nas no nos os ou para pela pelo por que se sem seu seus sua suas um uma",
        /* RU */ "а без в во возле для до за и из или к как на не но о об от по под при с со у через чтобы",
        /* TR */ "bir bu daha en her ile şu ve veya",
        /* VI */ "các cạnh cho đến của để hoặc khi là mỗi một nếu những ở trên trong từ và vào với",
    ];

    private static readonly HashSet<string>.AlternateLookup<ReadOnlySpan<char>> Words = new HashSet<string>(
        Rows.SelectMany(row => row.Split(' ')),
        StringComparer.OrdinalIgnoreCase
    ).GetAlternateLookup<ReadOnlySpan<char>>();

    internal static bool Has(ReadOnlySpan<char> word) => Words.Contains(word);
}
