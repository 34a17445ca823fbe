namespace VxMatch3;

public sealed partial class Match3Game
{
    /// <summary>Dims the board but for the cells of a scripted move.</summary>
    public sealed class TutorialSlotHighlighter
    {
        public TilesBorderRenderer? tilesMaskRenderer;
        public TilesBorderRenderer? borderMaskRenderer;
        public TilesBorderRenderer? borderRenderer;
        public IGameScreen? gameScreen;

        public void Init(IGameScreen? screen) => gameScreen = screen;

        public void SetActive(bool isActive)
        {
            tilesMaskRenderer?.Object.SetActive(isActive);
            borderMaskRenderer?.Object.SetActive(isActive);
            borderRenderer?.Object.SetActive(isActive);
        }

        public void Show(TilesSlotsProvider provider)
        {
            SetActive(true);
            tilesMaskRenderer?.ShowSlotsOnLevel(provider);
            borderMaskRenderer?.ShowBorderOnLevel(provider);
            borderRenderer?.ShowBorderOnLevel(provider);
        }

        public void Hide()
        {
            SetActive(false);
            gameScreen?.SetTutorialMaskActive(false);
        }

        public void ShowGameScreenTutorialMask() => gameScreen?.SetTutorialMaskActive(true);
    }
}
