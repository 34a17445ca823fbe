namespace VxMatch3;

/// <summary>A mechanic of the whole board, like a conveyor belt, that is updated in every step.</summary>
public abstract class BoardComponent
{
    public virtual void Update(float deltaTime) { }
}
