/*
 * Ends FolderClaim's wait for a folder, with the last failure as inner exception.
 */
namespace Ostrel.Server;

public sealed class FolderInUseException(string folder, Exception reason) : IOException($"Another server works with {folder}", reason);
