using System.Net.Security;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using Saltwing.Protocol;

namespace Saltwing.Server;

/// <summary>
/// The certificate that encrypts connections from other machines. It is created when it is first needed and stored in the database, so a backup of the accounts
/// includes it.
/// </summary>
public sealed class ServerKey
{
    const string Name = "key";
    const byte Handshake = 0x16, Version = 3;
    const int YearsValid = 100;

    readonly Lazy<Task<X509Certificate2>> certificate;

    public ServerKey(Line line, Database data) => certificate = new(() =>
    {
        var found = new TaskCompletionSource<X509Certificate2>(TaskCreationOptions.RunContinuationsAsynchronously);
        byte[]? made = null;
        line.Add(() =>
        {
            byte[]? kept = data.One<byte[]>($"SELECT value FROM own WHERE name = {Name}");
            if (kept is null)
                data.Run($"INSERT INTO own (name, value) VALUES ({Name}, {made ??= Make()})");
            X509Certificate2 own = X509CertificateLoader.LoadPkcs12(kept ?? made!, null);
            if (found.TrySetResult(own))
                Log.Line($"games from elsewhere know this server by the key {ServerIdentity.Of(own)}");
        });
        return found.Task;
    });

    /// <summary>Opens the stream of a new connection. It is encrypted if the game begins with a TLS handshake.</summary>
    /// <param name="plainFromElsewhere">accepts unencrypted connections from other machines, for data that is not secret</param>
    /// <returns>null for an unencrypted connection from another machine, which would expose the game's secrets</returns>
    public async Task<Stream?> Open(Place place, bool plainFromElsewhere = false)
    {
        byte[] first = new byte[2];
        while (await place.Socket.ReceiveAsync(first, SocketFlags.Peek) == 1 && first[0] == Handshake)
            await Task.Delay(10);
        var stream = new NetworkStream(place.Socket);
        if (first[0] == Handshake && first[1] == Version)
        {
            var encrypted = new SslStream(stream);
            try
            {
                await encrypted.AuthenticateAsServerAsync(await certificate.Value);
                return encrypted;
            }
            catch
            {
                // it holds memory until it is disposed of
                encrypted.Dispose();
                throw;
            }
        }
        if (plainFromElsewhere || place.IsOnThisMachine)
            return stream;
        Log.Line($"a game at {place.Address} does not encrypt what it says and was turned away");
        return null;
    }

    static byte[] Make()
    {
        using ECDsa key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        var request = new CertificateRequest("CN=Saltwing", key, HashAlgorithmName.SHA256);
        DateTimeOffset now = DateTimeOffset.UtcNow;
        using X509Certificate2 own = request.CreateSelfSigned(now.AddDays(-1), now.AddYears(YearsValid));
        return own.Export(X509ContentType.Pfx);
    }
}
