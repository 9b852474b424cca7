namespace Ostrel;

// Mail.

[Command(350, Replaces = true)]
public partial record GetMails(long playerID, byte language)
{
    public partial record Answer(LinkedList<MailPack> mails);
}

/// <summary>Operation 1 marks the mail as read, 3 deletes it.</summary>
[Command(351)]
public partial record HandleMail(long playerID, long mailID, byte operation);
