using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Pelloria.Platform.Tests;

/// <summary>A server on loopback that answers as a test says: also with half an answer, or none.</summary>
internal sealed class BareServer : IDisposable
{
    private readonly TcpListener listener = new(IPAddress.Loopback, 0);

    internal BareServer()
    {
        listener.Start();
        _ = Task.Run(Listen);
    }

    /// <summary>What to write for a request's headers and content; then the line is cut.</summary>
    internal Func<string, string> Answer { get; set; } = _ => "";

    internal string Address => $"http://127.0.0.1:{((IPEndPoint)listener.LocalEndpoint).Port}";

    internal static string Json(string content, int status = 200) =>
        $"HTTP/1.1 {status} Any\r\nContent-Type: application/x-amz-json-1.0\r\nContent-Length: {Encoding.UTF8.GetByteCount(content)}\r\nConnection: close\r\n\r\n{content}";

    public void Dispose() => listener.Dispose();

    private async Task Listen()
    {
        try
        {
            while (true)
            {
                using var client = await listener.AcceptTcpClientAsync();
                var stream = client.GetStream();
                var answer = Encoding.UTF8.GetBytes(Answer(await Request(stream)));
                await stream.WriteAsync(answer);
            }
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException or IOException)
        {
            // The test is over.
        }
    }

    private static async Task<string> Request(NetworkStream stream)
    {
        var bytes = new byte[65536];
        var read = 0;
        while (true)
        {
            read += await stream.ReadAsync(bytes.AsMemory(read));
            var text = Encoding.UTF8.GetString(bytes, 0, read);
            var head = text.IndexOf("\r\n\r\n", StringComparison.Ordinal);
            if (head < 0)
                continue;
            var length = text[..head]
                .Split("\r\n")
                .FirstOrDefault(line => line.StartsWith("Content-Length:", StringComparison.OrdinalIgnoreCase));
            if (length is null || read >= head + 4 + int.Parse(length.Split(':')[1]))
                return text;
        }
    }
}
