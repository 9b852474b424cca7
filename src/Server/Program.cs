/*
 * Runs either a referee process or the whole server, depending on the arguments. A server sets up
 * its log, restores a backup if asked, starts the host and blocks on an event until a signal sets
 * it. Then everything is disposed in reverse order, the timer and signal handlers before the host.
 * It exits with 0 after that, 1 for a failure caught here and 2 for bad arguments.
 */
using System.Net.Sockets;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using Ostrel;
using Ostrel.Server;

if (args is [RefereeProcess.Argument, var assets])
{
    return RefereeProcess.Work(assets);
}

if (Options.Parse(args) is not { } options)
{
    Console.Error.WriteLine(Options.Usage);
    return 2;
}

using var log = new LogWriter(new DayLog(Path.Combine(options.Data, "log"), new LastingConsole(Console.Error)));
// Stands before the try, so that the message written in the catch reaches the log too.
Console.SetError(log);
Clock.Pace = options.Pace;
try
{
    using var certificate = options.Certificate == null ? null : Load(options.Certificate);
    if (options.Restore != null)
    {
        new Backups(options.Data).Restore(options.Restore);
        Console.WriteLine($"The data are those of {options.Restore} now. What was there lies beside them as {Store.FileName}.replaced.");
    }

    // Threads look at this when they call Take, so it is set before the host starts.
    Precedence.IsWanted = true;
    using var host = ServerHost.Start(options.Data, options.Listen, certificate, referees: options.Referees);
    Console.WriteLine($"Listening on {options.Listen.Address}:{host.Gateway.Port}, data in {options.Data}. Ctrl+C ends.");
    if (certificate != null)
    {
        Console.WriteLine($"Players reach it as \"HOST:{host.Gateway.Port} {certificate.GetCertHashString(HashAlgorithmName.SHA256)}\"");
    }

    using var end = new ManualResetEventSlim();

    // The console's own event for Ctrl+C also takes the signal that lets the battles end first.
    using var interruption = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
    using var termination = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
    // The event is set only when the last battle is over; the other two signals still end the wait
    // at once.
    using var closing = PosixSignalRegistration.Create(PosixSignal.SIGQUIT, signal =>
    {
        signal.Cancel = true;
        host.Finish(end.Set);
    });
    var minute = TimeSpan.FromMinutes(1);
    // The report divides by the time it is given, so that must equal the timer's period.
    using var reports = new Timer(_ => host.TellTraffic(minute), null, minute, minute);
    end.Wait();
    return 0;

    void End(PosixSignalContext signal)
    {
        // Otherwise the default handling would end the process before anything is disposed.
        signal.Cancel = true;
        end.Set();
    }
}
catch (Exception e) when (e is SocketException or ArgumentException or InvalidDataException or CryptographicException or IOException
    or UnauthorizedAccessException)
{
    Console.Error.WriteLine(e.Message);
    return 1;
}

// Containers are opened without a password; one that needs it fails, and the program exits with 1.
static X509Certificate2 Load(string file) =>
    !File.Exists(file) ? throw new FileNotFoundException($"There is no {file}")
    : Path.GetExtension(file) is ".pem" or ".crt" ? LoadText(file)
    : X509CertificateLoader.LoadPkcs12FromFile(file, null);

// Windows encrypts no link with a key that came as text; one out of a container it takes.
static X509Certificate2 LoadText(string file)
{
    using var certificate = X509Certificate2.CreateFromPemFile(file);
    return X509CertificateLoader.LoadPkcs12(certificate.Export(X509ContentType.Pkcs12), null);
}
