/*
 * Device.Clipboard reads and writes through this while a ClipboardOwner is set.
 */
namespace Ostrel;

internal interface IClipboard
{
    string Text { get; set; }
}
