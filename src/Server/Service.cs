namespace Ostrel.Server;

/// <summary>Answers the commands of one matter.</summary>
internal interface Service
{
    void AddTo(CommandTable commands);
}
