using System.Text.Json;

namespace Pelloria.Platform;

/// <summary>
/// What a player has bought, in their own folder. An order stands here before the game hears of it, and comes again
/// until it is granted. Safe to use from any thread.
/// </summary>
public sealed class PurchaseLedger(string? folder, Action<string> log)
{
    public const string FileName = "purchases.json";

    private static readonly JsonSerializerOptions Format = new() { WriteIndented = true };

    private readonly Lock gate = new();
    private List<StoreOrder>? orders;

    /// <summary>Bought, and not yet granted.</summary>
    public IReadOnlyList<StoreOrder> OpenOrders
    {
        get
        {
            lock (gate)
                return [.. Read().Where(order => !order.IsFinished)];
        }
    }

    public StoreOrder? LastOf(string product)
    {
        lock (gate)
            return Read().LastOrDefault(order => order.Product == product);
    }

    /// <summary>Throws an <see cref="IOException"/> if it cannot be kept: then nothing was bought.</summary>
    public StoreOrder Add(string product, string player, DateTime now)
    {
        lock (gate)
        {
            var order = StoreOrder.Make(product, player, now);
            try
            {
                Read().Add(order);
                Write();
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                orders?.Remove(order);
                throw new IOException("The purchase could not be written down", e);
            }

            return order;
        }
    }

    public void Finish(string id)
    {
        lock (gate)
        {
            if (Read().Find(order => order.Id == id) is not { IsFinished: false } order)
                return;
            order.IsFinished = true;
            try
            {
                Write();
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                log($"A purchase could not be marked as granted: {e.Message}");
            }
        }
    }

    /// <summary>Deletes all orders but these. Throws if they cannot be deleted.</summary>
    public void Keep(Predicate<StoreOrder> which)
    {
        lock (gate)
        {
            orders = Read().FindAll(which);
            if (orders.Count > 0)
                Write();
            else if (folder is not null)
                File.Delete(Path.Combine(folder, FileName));
        }
    }

    /// <summary>
    /// Throws an <see cref="IOException"/> while another program has it locked: what stands there must not be taken for
    /// nothing.
    /// </summary>
    private List<StoreOrder> Read()
    {
        if (orders is not null)
            return orders;
        if (folder is null || Path.Combine(folder, FileName) is var path && !File.Exists(path))
            return orders = [];
        try
        {
            return orders = JsonSerializer.Deserialize<List<StoreOrder>>(File.ReadAllText(path)) ?? [];
        }
        catch (Exception e) when (e is JsonException or UnauthorizedAccessException)
        {
            log($"{FileName} cannot be read ({e.Message}); it is kept as {FileName}.damaged");
            File.Move(path, path + ".damaged", true);
            return orders = [];
        }
    }

    private void Write()
    {
        if (folder is null)
            return;
        Directory.CreateDirectory(folder);
        PrivateFiles.Write(Path.Combine(folder, FileName), JsonSerializer.Serialize(orders, Format));
    }
}
