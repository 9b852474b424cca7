namespace Ostrel;

/// <summary>One mail of the own mailbox.</summary>
[Record(0x56BD365C)]
public sealed partial class MailPack
{
    public long mailid_;
    public byte readed_; // non-zero once the mail has been read; the client sets 1 when the mail is opened
    // Non-zero once the attached goods have been taken; the client sets 1 when they are.
    public byte cashed_;
    public string from_;
    public string title_;
    public long time_;
    public string context_;
    public LinkedList<GoodsPack> sendgoods_;
}
