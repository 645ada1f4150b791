using System.Text.Json;

namespace Pelloria.Platform;

/// <summary>
/// Keeps what was bought on this device in one file, whichever player has paid: it stays when another player takes
/// over. An order is written down before the game hears of it, and the game hears of it at every start until it has
/// granted it: so nothing that was paid for is lost. Safe to use from any thread.
/// </summary>
public sealed class PurchaseLedger(string? folder, Action<string> log)
{
    public const string FileName = "purchases.json";

    private static readonly JsonSerializerOptions Format = new() { WriteIndented = true };

    private readonly Lock gate = new();
    private List<StoreOrder>? orders;

    /// <summary>
    /// Reads the file, unless that is done. Throws an <see cref="IOException"/> while another program has it locked: an
    /// empty list would mean that nothing was bought.
    /// </summary>
    public void Read()
    {
        lock (gate)
            ReadOnce();
    }

    /// <summary>Bought, and not yet granted.</summary>
    public IReadOnlyList<StoreOrder> OpenOrders
    {
        get
        {
            lock (gate)
                return [.. ReadOnce().Where(order => !order.IsFinished)];
        }
    }

    public StoreOrder? LastOf(string product)
    {
        lock (gate)
            return ReadOnce().LastOrDefault(order => order.Product == product);
    }

    /// <summary>
    /// Writes a new order down. Throws an <see cref="IOException"/> if that fails: then nothing was bought.
    /// </summary>
    public StoreOrder Add(string product, string player, DateTime now)
    {
        lock (gate)
        {
            var order = StoreOrder.Make(product, player, now);
            try
            {
                ReadOnce().Add(order);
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

    /// <summary>The game has granted an order.</summary>
    public void Finish(string id)
    {
        lock (gate)
        {
            if (ReadOnce().Find(order => order.Id == id) is not { IsFinished: false } order)
                return;
            order.IsFinished = true;
            try
            {
                Write();
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                // The next purchase writes this, too.
                log($"A purchase could not be marked as granted: {e.Message}");
            }
        }
    }

    /// <summary>Deletes all other orders. Throws if they cannot be deleted.</summary>
    public void KeepOnly(Predicate<StoreOrder> which)
    {
        lock (gate)
        {
            orders = ReadOnce().FindAll(which);
            if (orders.Count > 0)
                Write();
            else if (folder is not null)
                File.Delete(Path.Combine(folder, FileName));
        }
    }

    /// <summary>As <see cref="Read"/>, with all orders.</summary>
    private List<StoreOrder> ReadOnce()
    {
        if (orders is not null)
            return orders;
        if (folder is null)
            return orders = [];
        var path = Path.Combine(folder, FileName);
        if (!File.Exists(path))
            return orders = [];
        try
        {
            return orders = JsonSerializer.Deserialize<List<StoreOrder>>(File.ReadAllText(path)) ?? [];
        }
        catch (Exception e) when (e is JsonException or UnauthorizedAccessException)
        {
            log($"{FileName} cannot be read ({e.Message}); it is kept as {FileName}.damaged");
            File.Move(path, path + ".damaged", overwrite: true);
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
