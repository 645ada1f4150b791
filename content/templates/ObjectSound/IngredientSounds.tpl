IngredientSounds
  + SoundSet Clips=Ingredient_Collect_Sound
