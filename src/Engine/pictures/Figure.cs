namespace Ostrel.Engine;

/// <summary>Makes its object the figure of a model as soon as it comes to life, so that scenes and templates can hold figures.</summary>
public sealed class Figure : Component
{
    public Model? Model;
    public Material? Material;

    /// <summary>The clip that plays from the start; none when empty.</summary>
    public string Clip = "";

    protected internal override void OnCreated()
    {
        Model?.Dress(Object, Material);
        Get<ModelAnimation>()?.Play(Clip);
    }
}
