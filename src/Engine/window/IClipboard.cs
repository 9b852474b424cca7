/*
 * Gives access to the clipboard's text without the window behind it.
 */
namespace Ostrel.Engine;

internal interface IClipboard
{
    string Text { get; set; }
}
